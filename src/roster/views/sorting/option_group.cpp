#include "roster/views/sorting/option_group.h"

#include "roster/views/sorting/sort_modal.h"

namespace velden {

VELDEN_COMPONENT(SortOption)
VELDEN_COMPONENT(OptionGroup)

void SortOption::Set(Ptr<ToggleGroup> ownerGroup, std::uint32_t index, const String& itemName, ChangeEvent changeEvent,
                     bool isOn) {
  _radioBackground->SetActive(static_cast<bool>(ownerGroup));
  _checkBackground->SetActive(!ownerGroup);
  _itemNameText->text = gameObject().name = itemName;
  SetValue(isOn);

  Toggle& toggle = *Get<Toggle>();
  toggle.onValueChanged.Clear();
  toggle.group.Set(ownerGroup);
  toggle.SetIsOn(isOn);
  toggle.onValueChanged.Add(Guard(this, [this, index, changeEvent](bool value) {
    SetValue(value);
    if (changeEvent) changeEvent(index, value);
  }));
}

// Each mark lies on its own background; only one is shown.
void SortOption::SetValue(bool value) const {
  _radioMark->SetActive(value);
  _checkMark->SetActive(value);
}

void OptionGroup::SetSortGroup(const String& groupName, const List<SortType>& sortTypeList, SortType defaultSort) {
  using Option = SortFilterSwitch;
  auto options = List<Ref<Option>>::Empty();
  for (SortType type : sortTypeList) options.Add(New<Option>(SortModal::GetSortTypeText(type), type == defaultSort));
  SetFilterGroup(groupName, options, /*isRadioGroup=*/true);
}

void OptionGroup::SetFilterGroup(const String& groupName, const List<Ref<SortFilterSwitch>>& filterList,
                                 bool isRadioGroup) {
  for (auto& option : std::exchange(_controllerList, {})) {
    option->Get<Toggle>()->group.Set(nullptr);  // otherwise it would report being switched off by its successor
    option->gameObject().Destroy();
  }
  for (std::uint32_t index = 0; auto& filter : filterList) {
    auto& option = _controllerList.emplace_back(_optionTemplate.Create(_content.get()));
    option->Set(isRadioGroup ? _toggleGroup.get() : nullptr, index++, filter->Text(), OnOptionChanged, filter->Value);
  }
  _groupNameText->text = groupName;
}

}  // namespace velden
