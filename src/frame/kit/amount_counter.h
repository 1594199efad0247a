// The number of UI/Kit/Counter, between its minus and its plus. A long press repeats.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/input/long_press.h"

namespace velden {

class AmountCounter : public Component {
 public:
  Event<std::int32_t> onChanged;  // also when code changes it

  std::int32_t Value() const { return _value; }
  void SetValue(std::int32_t value);                  // kept within the range
  void SetRange(std::int32_t min, std::int32_t max);  // a `max` below `min` counts as `min`

  void Created() override;

 private:
  void Bind(LongPressButton& button, std::int32_t step);
  Setting<std::int32_t> _value{this, "start", 1}, _min{this, "min", 1}, _max{this, "max", 99};
  Part<LongPressButton> _minus{this, "Minus"}, _plus{this, "Plus"};
  Part<TextElement> _number{this, "Number"};
};

}  // namespace velden
