#include "battle/hud/long_press_button.h"

#include "engine/objects/templates.h"

namespace velden {

void BattleLongPressButton::OnPointerDown(PointerEvent& eventData) {
  _isPressed = !IsDisabled;
  LongPressButton::OnPointerDown(eventData);
}

void BattleLongPressButton::OnPointerUp(PointerEvent& eventData) {
  if (!std::exchange(_isPressed, false)) return;
  if (IsLongPressing && !IsDisabled) onLongPressUpEvent.Invoke();
  LongPressButton::OnPointerUp(eventData);
}

void BattleLongPressButton::OnPointerExit(PointerEvent&) {
  StopTasks();  // the wait for the long press
  IsDown = false;
  bool wasHeld = std::exchange(_isPressed, false);  // even if the app's pause has already ended the press
  if (std::exchange(IsLongPressing, false)) {
    onLongPressEnd.Invoke();
    onLongPressUpEvent.Invoke();
  }
  if (wasHeld) onPointerExitEvent.Invoke();
}

VELDEN_COMPONENT(BattleLongPressButton)

}  // namespace velden
