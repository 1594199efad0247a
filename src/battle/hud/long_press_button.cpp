#include "battle/hud/long_press_button.h"

#include "engine/objects/templates.h"

namespace velden {

void BattleLongPressButton::OnPointerDown(PointerEvent& eventData) {
  IsEnter = !IsDisable;
  LongPressButton::OnPointerDown(eventData);
}

void BattleLongPressButton::OnPointerUp(PointerEvent& eventData) {
  if (!std::exchange(IsEnter, false)) return;
  if (IsPressed && !IsDisable) onLongPressUpEvent.Invoke();
  LongPressButton::OnPointerUp(eventData);
}

void BattleLongPressButton::OnPointerExit(PointerEvent&) {
  StopTasks();  // the wait for the long press
  IsEnter = false;
  if (std::exchange(IsPressed, false)) {
    onLongPressEnd.Invoke();
    onLongPressUpEvent.Invoke();
  }
  if (std::exchange(IsDownd, false)) onPointerExitEvent.Invoke();
}

VELDEN_COMPONENT(BattleLongPressButton)

}  // namespace velden
