// The button of the battle's commands: a tap is a click, holding it opens a detail, and letting go or sliding off
// closes that again.
#pragma once
#include "frame/input/long_press.h"

namespace velden {

class BattleLongPressButton : public LongPressButton {
 public:
  Event<> onPointerExitEvent;  // the finger has slid off
  Event<> onLongPressUpEvent;  // a long press has ended, by a release or by sliding off

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void OnPointerExit(PointerEvent& eventData) override;

 private:
  bool _isPressed = false;  // a press that began on it is in progress
};

}  // namespace velden
