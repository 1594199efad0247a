#include "roster/views/parts/counters.h"

#include "api/shared/item.h"
#include "state/roster/accessory_data.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CountSlider)
VELDEN_COMPONENT(ItemCounter, "MaterialRow")

void CountSlider::Set(std::uint32_t lowestCount, std::uint32_t maxCount) {
  _slider->onValueChanged.Clear();
  _slider->wholeNumbers = true;
  _slider->interactable = true;
  UpdateSlider(lowestCount, lowestCount, maxCount);
  if (maxCount == 1) FixAtOne();
  _slider->onValueChanged.Add(Guard(this, [this](float value) {
    if (OnSliderValueChanged) OnSliderValueChanged(static_cast<std::uint32_t>(value));
  }));
}

void CountSlider::UpdateSlider(std::uint32_t minCount, std::uint32_t lowestCount, std::uint32_t maxCount) const {
  _slider->minValue = static_cast<float>(minCount);
  _slider->maxValue = static_cast<float>(maxCount);
  SetNowValue(lowestCount);
}

void CountSlider::FixAtOne() const {
  UpdateSlider(0, 1, 1);
  _slider->interactable = false;
}

void ItemCounter::Set(const AccessoryMaterial& material) {
  Set(CommonAllItem{static_cast<std::uint32_t>(material.ItemType), material.ItemId, material.Amount});
  SetItemNameText(ResourceCommon::GetItemName(material.ItemType, material.ItemId));
}

void ItemCounter::Set(const CommonAllItem& material) {
  if (_thumbnail) _thumbnail->SetFitted(static_cast<EnumItemType>(material.ItemType), material.ItemId, material.Amount);
  SetAmount(0);
  SetResetButtonInteractable(false);
  SetMinusButtonInteractable(false);
  SetPlusButtonInteractable(true);
  SetMaxButtonInteractable(true);

  auto bind = [](Button& button, const Action<>& action) {
    button.onClick.Clear();
    if (action) button.onClick.Add(action);
  };
  bind(*_resetButton, OnResetButtonClicked);
  bind(*_minusButton, OnMinusButtonClicked);
  bind(*_plusButton, OnPlusButtonClicked);
  bind(*_maxButton, OnMaxButtonClicked);
}

}  // namespace velden
