#include "ui_parts/accessories/counts.h"

#include "engine/objects/templates.h"
#include "roster/accessories/accessory_common.h"

namespace velden {

VELDEN_COMPONENT(UiParts066Controller)
VELDEN_COMPONENT(UiParts083Controller)

void UiParts066Controller::SetDisp(bool select, bool possession) const {
  _selectAmountObj->SetActive(select);
  _possessionAmountObj->SetActive(possession);
}

void UiParts066Controller::SetSelectAmount(std::int32_t now, std::int32_t max) const {
  ShowCount(*_nowSelectAmountText, *_maxSelectAmountText, now, max);
}

void UiParts066Controller::SetPossessionAmount(std::int32_t now, std::int32_t max) const {
  ShowCount(*_nowPossessionAmountText, *_maxPossessionAmountText, now, max);
}

void UiParts066Controller::ShowPouch() const {
  SetPossessionAmount(AccessoryCommon::GetAccessoryAmount(), AccessoryCommon::GetAccessoryPoachCapacity());
}

void UiParts066Controller::ShowCount(TextElement& nowText, TextElement& maxText, std::int32_t now,
                                     std::int32_t max) const {
  nowText.text = ToText(now);
  nowText.color = now < max ? _usualColor.value : _maximumColor.value;
  maxText.text = ToText(max);
}

void UiParts083Controller::SetEnable(bool enable) const {
  _onObj->SetActive(enable);
  _offObj->SetActive(!enable);
}

}  // namespace velden
