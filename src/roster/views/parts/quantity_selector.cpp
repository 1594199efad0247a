#include "roster/views/parts/quantity_selector.h"

#include "api/shop/shop.h"
#include "engine/ui/canvas.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(QuantitySelector)

const char* WordOfPeriod(EnumShopResetTiming timing) {
  switch (timing) {
    case EnumShopResetTiming::DAY:
      return "今日";
    case EnumShopResetTiming::WEEK_MONDAY:
      return "今週";
    case EnumShopResetTiming::MONTH_START:
      return "今月";
    default:
      return "";
  }
}

void QuantitySelector::Created() {
  OnClick(_minusButton, &QuantitySelector::OnMinus);
  OnClick(_plusButton, &QuantitySelector::OnPlus);
}

void QuantitySelector::Set(std::uint32_t nowCount, std::uint32_t maxCount, std::uint32_t availableCount,
                           Action<std::uint32_t> callBack, EnumShopResetTiming resetTiming) {
  bool resets = resetTiming != EnumShopResetTiming::NONE;
  ShowBlock(resets ? Format("（{0}あと{1}個）", WordOfPeriod(resetTiming), maxCount) : "");
  MaxCount = maxCount;
  AvailableCount = std::min(maxCount, availableCount);
  _maxCountText->text = ToText(AvailableCount);

  _slider->OnSliderValueChanged = nullptr;
  if (AvailableCount > 0)
    _slider->Set(nowCount, AvailableCount);
  else
    _slider->FixAtOne();
  _slider->OnSliderValueChanged = Guard(this, [this](std::uint32_t value) { OnSlider(value); });
  SetCount(nowCount, /*isMinusEnabled=*/false, AvailableCount > 1);
  _callBack = std::move(callBack);
}

void QuantitySelector::ShowInUse(bool isUsed) const {
  for (GameObject* part : {_counts.get(), &_slider->gameObject()})
    part->GetOrAdd<CanvasGroup>()->alpha = isUsed ? 1 : 0.45f;
}

void QuantitySelector::ShowRemaining(const String& period, std::uint32_t count, const String& unit) const {
  ShowBlock(Format("（{0}あと{1}{2}）", period, count, unit));
}

void QuantitySelector::ShowBlock(const String& text) const {
  _caption->text = text;
  _caption->gameObject().SetActive(!text.IsNullOrEmpty());
}

void QuantitySelector::SetCount(std::uint32_t nowCount, bool isMinusEnabled, bool isPlusEnabled) {
  _controls->SetActive(AvailableCount > 1);  // otherwise there is nothing to choose
  NowCount = nowCount;
  _nowCountText->text = ToText(nowCount);
  _minusButton->interactable = isMinusEnabled;
  _plusButton->interactable = isPlusEnabled;
  _isMovingSlider = true;
  _slider->SetNowValue(nowCount);
  _isMovingSlider = false;
}

void QuantitySelector::SetCount(std::uint32_t nowCount, std::uint32_t maxCount, bool isMinusEnabled,
                                bool isPlusEnabled) {
  MaxCount = AvailableCount = maxCount;
  _maxCountText->text = ToText(maxCount);
  _isMovingSlider = true;
  _slider->Set(1, std::max(maxCount, 1u));
  SetCount(nowCount, isMinusEnabled, isPlusEnabled);
}

// A button that has reached its limit stays enabled until it is pressed there.
void QuantitySelector::OnMinus() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  bool steps = NowCount > 1;
  std::uint32_t count = steps ? NowCount - 1 : NowCount;
  SetCount(count, steps, count < AvailableCount);
  CallBack();
}

void QuantitySelector::OnPlus() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  bool steps = NowCount < AvailableCount;
  std::uint32_t count = steps ? NowCount + 1 : NowCount;
  SetCount(count, count > 1, steps);
  CallBack();
}

void QuantitySelector::OnSlider(std::uint32_t value) {
  if (_isMovingSlider) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SetCount(value, value > 1, value < AvailableCount);
  CallBack();
}

void QuantitySelector::CallBack() {
  if (_callBack) _callBack(NowCount);
}

}  // namespace velden
