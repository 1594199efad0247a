#include "roster/accessories/screens/material_picker.h"

#include "api/box/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryMaterialPicker)

void AccessoryMaterialPicker::Init(Rules rules, TabMode tabMode) {
  _rules = std::move(rules);
  _accessoryList->SetMultiSelect(true);
  _accessoryList->ExcludesProtected = true;
  _accessoryList->MenuType = _rules.menuType;
  _accessoryList->OnSeveralChosen = Guard(this, [this](const List<Ref<CommonBoxAccessory>>& chosen) {
    _materials.accessories = chosen;
    ShowChoice();
  });
  _accessoryList->OnProtectionChanged = Guard(this, [this](bool) { UpdateAccessoryList(); });
  _accessoryList->Init(ListedAccessories());

  SwitchTab(tabMode);
  _tabs->onSelected.Add(Guard(this, [this](int tab) { StartTask(OnTabSelected(static_cast<TabMode>(tab))); }));
  ListItems();
  ShowChoice();
}

List<Ref<ListedAccessory>> AccessoryMaterialPicker::ListedAccessories() const {
  auto listed = AccessoryCommon::ListAccessories();
  listed.RemoveAll([this](auto& data) { return data->accessoryInfo->AccessoryId == _rules.exceptAccessoryId; });
  return listed;
}

void AccessoryMaterialPicker::UpdateAccessoryList() const {
  _accessoryList->UpdateAccessoryList(ListedAccessories(), /*keepsChoice=*/true, /*scrollsToTop=*/false);
}

void AccessoryMaterialPicker::Refill() {
  _materials = {};
  _accessoryList->UpdateAccessoryList(ListedAccessories(), /*keepsChoice=*/false, /*scrollsToTop=*/true);
  ListItems();
  ShowChoice();
}

void AccessoryMaterialPicker::ForgetChoice() {
  _accessoryList->ForgetChoice();
  _materials.accessories = List<Ref<CommonBoxAccessory>>::Empty();
  for (auto& item : _materials.items) item.ConsumeAmount = 0;
  ShowChoice();
}

void AccessoryMaterialPicker::ListItems() {
  auto& items = _materials.items;
  for (EnumItemType type : _rules.itemTypes)
    std::ranges::copy(AccessoryMaterials::HeldItems(type), std::back_inserter(items));

  while (_rows.size() < items.size()) {
    ItemCounter* row = _itemTemplate.Create(_itemContent.get());
    auto changing = [this, index = _rows.size()](std::int64_t change, std::int32_t se) {
      return Guard(this, [this, index, change, se] { ChangeChosenAmount(index, change, se); });
    };
    row->OnResetButtonClicked = changing(INT32_MIN, Se::SND_SYSTEM_RESET);
    row->OnMinusButtonClicked = changing(-1, Se::SND_SYSTEM_CURSOR);
    row->OnPlusButtonClicked = changing(1, Se::SND_SYSTEM_CURSOR);
    row->OnMaxButtonClicked = changing(INT32_MAX, Se::SND_SYSTEM_UNDERCURSOR);
    _rows.push_back(row);
  }
  for (std::size_t i = 0; i < _rows.size(); ++i) {
    _rows[i]->gameObject().SetActive(i < items.size());
    if (i < items.size()) _rows[i]->Set(items[i]);
  }
}

// A `change` that goes too far is cut to what the rules allow.
void AccessoryMaterialPicker::ChangeChosenAmount(std::size_t index, std::int64_t change, std::int32_t se) {
  AccessoryMaterial& item = _materials.items.at(index);
  change = std::clamp<std::int64_t>(change, -std::int64_t{item.ConsumeAmount}, std::max(_rules.AddableAmount(item), 0));
  if (change == 0) return;
  PlaySe(se);
  item.ConsumeAmount = static_cast<std::uint32_t>(item.ConsumeAmount + change);
  ShowChoice();
}

void AccessoryMaterialPicker::ChooseItems(std::vector<AccessoryMaterial> items) {
  _materials.items = std::move(items);
  ShowChoice();
}

void AccessoryMaterialPicker::ShowChoice() {
  _accessoryList->SetFull(_rules.IsFull());
  for (std::size_t i = 0; i < _materials.items.size(); ++i) {
    const AccessoryMaterial& item = _materials.items[i];
    const ItemCounter& row = *_rows[i];
    bool hasRoom = _rules.AddableAmount(item) > 0;
    row.SetAmount(item.ConsumeAmount);
    row.SetResetButtonInteractable(item.ConsumeAmount > 0);
    row.SetMinusButtonInteractable(item.ConsumeAmount > 0);
    row.SetPlusButtonInteractable(hasRoom);
    row.SetMaxButtonInteractable(hasRoom);
  }
  _rules.OnChanged();
}

Task AccessoryMaterialPicker::OnTabSelected(TabMode tabMode) {
  if (tabMode == _tabMode) co_return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  if (_rules.AskToSwitchTab && !co_await _rules.AskToSwitchTab(tabMode)) tabMode = _tabMode;
  SwitchTab(tabMode);
  _rules.OnChanged();
}

void AccessoryMaterialPicker::SwitchTab(TabMode tabMode) {
  _tabMode = tabMode;
  _tabs->Select(static_cast<int>(tabMode));
  auto show = [](CanvasGroup& block, bool isShown) {
    block.alpha = isShown ? 1 : 0;
    block.blocksRaycasts = isShown;
  };
  show(*_accessoryBlock, tabMode == TabMode::ACCESSORY);
  show(*_itemBlock, tabMode == TabMode::ITEM);
}

}  // namespace velden
