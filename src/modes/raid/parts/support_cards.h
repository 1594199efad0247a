// The tags of a party that another player lends, as tall cards side by side. They are only read.
#pragma once
#include "roster/cards/tag_card_base.h"
#include "roster/skills/skill_slots.h"

namespace velden {

struct CommonRaidSupportParty;

// One tag, with pages of skills, stats and accessories.
class SupportTagCard : public TagCardPages {
 public:
  void Set(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo, std::uint32_t order);  // null: an empty card
  void ShowNextPage();
  bool IsDone() const;

  void SetSkillClickedAction(const Action<>& action) const;  // for its edit button and its slots

 private:
  void ShowCurrentPage() const;
  void ShowStats() const;

  Part<GameObject> _profileBlock{this, "_profileGrp"}, _emptyGroup{this, "_emptyGrp"};
  Part<TextElement> _emptyTagText{this, "_emptyTagText"}, _orderText{this, "_orderText"};
  Part<TextElement> _accessoryCountOfEmptyCard{this, "_accessoryEquipmentTextEmpty"};
  Part<TextElement> _accessoryCountOfSkillPage{this, "_accessoryEquipmentTextPage1"};
  Part<TextElement> _accessoryCountOfAccessoryPage{this, "_accessoryEquipmentTextPage3"};
  Part<AtlasImage> _cityBlessIcon{this, "_cityBlessIco"}, _cityBlessIconOfEmptyCard{this, "_cityBlessIcoEmpty"};
  SkillSlots _skillSlots{this};
  Part<Button> _skillEditButton{this, "_skillEditButton"};
  SpTexts _sp{this};
  Ref<CommonRaidPartyTag> _tagInfo;
  int _pageIndex = 0;
};

// Its template is UI/Parts/Prefab/SupportPartyPanel, of the size of PartySetPanel.
class SupportPartyPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/SupportPartyPanel";
  using TagAction = Action<const Ref<CommonRaidPartyTag>&>;

  void Set(const String& towerId, const Ref<CommonRaidSupportParty>& party);
  void ShowNextPage() const;  // every card turns to its next page
  bool IsDone() const;

  // Call these after Set.
  void SetSkillClickedAction(const TagAction& action) const;
  void SetPassiveSkillButtonClickedAction(const TagAction& action) const;
  void SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const;

 private:
  void ForwardToCards(const TagAction& action, auto setOnCard) const;

  PartList<SupportTagCard> _tagCards{this, "_controllers", Common::Define::MaxTagsInParty};
  Ref<CommonRaidSupportParty> _partyInfo;
};

}  // namespace velden
