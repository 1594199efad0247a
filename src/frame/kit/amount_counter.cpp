#include "frame/kit/amount_counter.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AmountCounter)

void AmountCounter::Created() {
  Bind(*_minus, -1);
  Bind(*_plus, 1);
  SetRange(_min, _max);
}

void AmountCounter::Bind(LongPressButton& button, std::int32_t step) {
  Action<> count = Guard(this, [this, step] {
    if (_value.value == (step < 0 ? _min : _max).value) return;
    PlaySe(Se::SND_SYSTEM_CURSOR);
    SetValue(_value + step);
  });
  button.onClickEvent.Add(count);
  button.onLongPress.Add(count);
}

void AmountCounter::SetRange(std::int32_t min, std::int32_t max) {
  _min = min;
  _max = std::max(min, max);
  SetValue(_value);
}

void AmountCounter::SetValue(std::int32_t value) {
  std::int32_t before = std::exchange(_value.value, std::clamp(value, _min.value, _max.value));
  _number->text = Format("{0}", _value.value);
  _minus->Get<Selectable>()->interactable = _value > _min;
  _plus->Get<Selectable>()->interactable = _value < _max;
  if (_value != before) onChanged.Invoke(_value);
}

}  // namespace velden
