// Picks one accessory: for a slot of a tag, to raise it, or to change its skill.
#pragma once
#include "basics/id.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/parts/counts.h"
#include "roster/accessories/parts/info_panel.h"
#include "roster/thumbnails/accessory_thumbnail_list.h"

namespace velden {

class AccessorySelectScreen : public Component {
 public:
  enum class SelectMode { EQUIPMENT, LEVELUP, SKILL_CHANGE };
  struct Slot {
    TagPlace place;
    std::uint32_t slotNo;
    bool isFilled;  // then it may be emptied too
  };

  // Takes the place of `opener` until it has closed. Only EQUIPMENT reads `slot`; it closes once the slot has changed.
  static Task Open(Ptr<GameObject> opener, SelectMode mode, Slot slot = {});

 private:
  void Init(SelectMode mode, const Slot& slot);
  void InitEquipment();
  List<Ref<ListedAccessory>> ListedAccessories() const;
  std::uint32_t OtherWearer() const;  // the other tag of this party that wears the chosen one; 0 if none does
  void OnChosen(const Ref<CommonBoxAccessory>& accessory);
  void ShowChosen() const;
  void Reread();
  Task Visit(Task screen);
  Task OnDecideButtonClicked();
  Task Equip();

  Part<TextElement> _titleText{this, "_titleText"}, _guideText{this, "_guideText"};
  Part<TextElement> _alertNoSelectionAccessoryText{this, "_alertNoSelectionAccessoryText"};
  Part<AccessoryInfoPanel> _infoPanel{this, "_accessoryInfoController"};
  Part<AccessoryThumbnailList> _thumbnailList{this, "_thumbnailListController"};
  Part<AccessoryCounts> _accessoryCounts{this, "_amountController"};
  Part<GameObject> _categories{this, "_categoriesObj"};
  PartList<AccessoryCategoryMark> _categoryMarks{this, "_equippedIcon"};  // from ATTACK on
  Part<Button> _decideButton{this, "_decideButton"};

  SelectMode _mode{};
  Slot _slot{};
  Ref<CommonBoxAccessory> _chosen;  // its id is NoId for the entry that empties the slot
};

}  // namespace velden
