#include "roster/views/parts/counters.h"

#include "api/shared/item.h"
#include "state/roster/accessory_data.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CountSlider)
VELDEN_COMPONENT(MaterialRow)

void CountSlider::Set(std::uint32_t nowCount, std::uint32_t maxCount) {
  _slider->onValueChanged.Clear();
  _slider->wholeNumbers = true;
  _slider->interactable = true;
  UpdateSlider(nowCount, nowCount, maxCount);
  if (maxCount == 1) FixAtOne();
  _slider->onValueChanged.Add(Guard(this, [this](float value) {
    if (OnSliderValueChanged) OnSliderValueChanged(static_cast<std::uint32_t>(value));
  }));
  IsDone = true;
}

void CountSlider::UpdateSlider(std::uint32_t mincount, std::uint32_t nowCount, std::uint32_t maxCount) const {
  _slider->minValue = static_cast<float>(mincount);
  _slider->maxValue = static_cast<float>(maxCount);
  SetNowValue(nowCount);
}

void CountSlider::FixAtOne() const {
  UpdateSlider(0, 1, 1);
  _slider->interactable = false;
}

void MaterialRow::Set(const AccessoryMaterial& param) {
  Set(CommonAllItem{static_cast<std::uint32_t>(param.ItemType), param.ItemId, param.Amount});
  SetItemNameText(ResourceCommon::GetItemName(param.ItemType, param.ItemId));
}

void MaterialRow::Set(const CommonAllItem& param) {
  if (_thumbnailController)
    _thumbnailController->SetFitted(static_cast<EnumItemType>(param.ItemType), param.ItemId, param.Amount);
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
