// The passive skills that an accessory may draw, best first, and the item that draws them. The templates are in
// UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/text_element.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct CommonAllItem;
struct CommonBoxAccessory;

// AccessorySkillRank. Only ranks above the present one show their rate.
class AccessorySkillRank : public Component {
 public:
  void Setup(const String& skillName, std::uint32_t rate, std::int32_t thisRank, std::int32_t presentRank);
  void ShowRank(std::int32_t thisRank, std::int32_t presentRank) const;

 private:
  Part<TextElement> _skillNameText{this, "_txtChar"}, _skillRateText{this, "_txtPercent"};
  Part<GameObject> _presentRankMark{this, "_isThisRank"};
  String _percentText;
};

// AccessorySkillTable.
class AccessorySkillTable : public Component {
 public:
  void Set(const CommonBoxAccessory& accessory);  // and scrolls to its present rank

 private:
  Task ScrollToRank(std::int32_t rank);

  Template<AccessorySkillRank> _rowTemplate{this, "_rowPrefab", "UI/Parts/Prefab/AccessorySkillRank"};
  std::vector<Ptr<AccessorySkillRank>> _rows;  // by rank
};

// One choice among materials. It is locked while none is held.
class AccessoryChangeItemBanner : public Component {
 public:
  Action<Ref<CommonAllItem>> OnSelected;

  void Setup(const CommonBoxAccessory& accessory);  // only once, until ForgetSetup
  void ForgetSetup() { _isSetup = false; }
  void ShowItem(const CommonBoxAccessory& accessory);
  void SetSelected(bool isSelected) const { _selectedMark->SetActive(isSelected); }

  void Created() override;

 private:
  void OnBannerClicked();

  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailCtrl"};
  Part<GameObject> _selectedMark{this, "_selectedObj"}, _lock{this, "_lockObj"};
  Part<TextElement> _itemNameText{this, "_itemNameText"};
  Part<Button> _itemBannerButton{this, "_itemBannerBtn"};
  Ref<CommonAllItem> _item;
  bool _isSetup = false;
};

}  // namespace velden
