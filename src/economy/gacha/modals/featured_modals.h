// What the current banner features, in rows of four: its riders with their party skills, and its bonus items.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "frame/kit/tab_bar.h"
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"
#include "roster/party_skills/card_list.h"

namespace velden {

// A list as high as its rows, so that it is centered in its window.
template <class Row, class Entry>
class GachaRowList : public VerticalListOf<Row> {
 public:
  void Set(const List<Entry>& entries);
};

class FeaturedRiderList : public GachaRowList<FeaturedRiders, FeaturedRider> {
  void PrepareCell(GameObject& cell) override;
};

class GachaBonusList : public GachaRowList<GachaBonusItems, GachaBonusItem> {
  void PrepareCell(GameObject& cell) override;
};

class FeaturedRidersModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaPickupRiderThumbnailModal";
  enum class Page { PICKUP_RIDER, PARTY_PASSIVE_SKILL };
  void Open();
  void ShowPage(Page page) const;
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowPartySkills(const List<FeaturedRider>& riders);

  Part<FeaturedRiderList> _featuredRiderList{this, "_pickupRiderVerticalViewCtrl"};
  Part<PartySkillCardList> _partySkillList{this, "_partySkillVerticalViewController"};
  Part<TextElement> _rateText{this, "_RateText"};
  Part<GameObject> _pickupRiderBlock{this, "_blockPickupRider"};
  Part<GameObject> _partyPassiveSkillBlock{this, "_blockPartyPassiveSkill"};
  Part<TabBar> _tabs{this, "_blockTab"};
};

class FeaturedBonusItemsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaBonusItemThumbnailModal";
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<GachaBonusList> _bonusList{this, "_GachaBonusVerticalViewCtrl"};
};

}  // namespace velden
