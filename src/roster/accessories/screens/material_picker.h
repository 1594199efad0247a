// Two tabs to choose materials from: the grid of accessories, and rows of items. Its template is
// UI/Accessory/Prefab/AccessoryMaterialPicker.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/kit/tab_bar.h"
#include "roster/accessories/materials.h"
#include "roster/thumbnails/accessory_thumbnail_list.h"
#include "roster/views/parts/counters.h"

namespace velden {

// Protected accessories can't be chosen; equipped ones can.
class AccessoryMaterialPicker : public Component {
 public:
  enum class TabMode { ACCESSORY, ITEM };
  struct Rules {
    AccessoryMenu menuType{};
    String exceptAccessoryId = "";  // this one is not listed
    std::vector<EnumItemType> itemTypes;
    Func<std::int32_t, const AccessoryMaterial&> AddableAmount;
    Func<bool> IsFull;                                // no further accessory may be chosen
    Func<TaskOf<bool>, TabMode> AskToSwitchTab = {};  // without it, the tabs switch freely
    Action<> OnChanged;
  };

  void Init(Rules rules, TabMode tabMode);
  void Refill();  // from the caches, with nothing chosen
  void ForgetChoice();
  void ChooseItems(std::vector<AccessoryMaterial> items);  // the listed ones, with new chosen amounts; makes no sound
  void UpdateAccessoryList() const;                        // after a protection has changed; the choice stays

  const AccessoryMaterials& materials() const { return _materials; }
  TabMode tabMode() const { return _tabMode; }

 private:
  List<Ref<ListedAccessory>> ListedAccessories() const;
  void ListItems();
  void ChangeChosenAmount(std::size_t index, std::int64_t change, std::int32_t se);
  void ShowChoice();
  Task OnTabSelected(TabMode tabMode);
  void SwitchTab(TabMode tabMode);

  Part<TabBar> _tabs{this, "_tabs"};
  Part<CanvasGroup> _accessoryBlock{this, "_blockAccessoryObj"}, _itemBlock{this, "_blockItemObj"};
  Part<AccessoryThumbnailList> _accessoryList{this, "_accessoryThumbnailListController"};
  Part<GameObject> _itemContent{this, "_itemContentObj"};  // its list shows a notice while no row is visible
  Template<ItemCounter> _itemTemplate{this, "_itemPrefab", "UI/Parts/Prefab/MaterialRow"};

  Rules _rules;
  TabMode _tabMode{};
  AccessoryMaterials _materials;
  std::vector<Ptr<ItemCounter>> _rows;  // spare ones are hidden
};

}  // namespace velden
