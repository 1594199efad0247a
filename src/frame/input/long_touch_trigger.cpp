#include "frame/input/long_touch_trigger.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden::ExEventTrigger {

VELDEN_COMPONENT(LongTouchTrigger, "ExLongTouchEventTrigger")

void LongTouchTrigger::Update() {
  if (!_longPressEndCheck) return Log::Warning("ロングクリック終了条件デリゲートがヌルです");
  if (!_isPressed) return;
  SecondsPressed += gameObject().world().deltaTime;
  if (_isLongPress) {
    if (!_longPressEndCheck()) return;
    onLongClickEndEvent.Invoke();
    _isPressed = _isLongPress = false;
  } else if (SecondsPressed > longClickStartTime) {
    _isLongPress = true;
    onLongClickStartEvent.Invoke();
  }
}

void LongTouchTrigger::OnPointerDown(PointerEvent&) {
  onPointerDownEvent.Invoke();
  _isPressed = !_isPressed;  // a second finger ends it
  if (!_isPressed) return;
  _isLongPress = false;
  SecondsPressed = 0;
}

void LongTouchTrigger::OnPointerUp(PointerEvent&) {
  onPointerUpEvent.Invoke();
  if (!std::exchange(_isPressed, false)) return;
  (_isLongPress ? onLongClickCancelEvent : onClickEvent).Invoke();
}

void LongTouchTrigger::OnPointerExit(PointerEvent&) {
  onPointerExitEvent.Invoke();
  if (std::exchange(_isPressed, false) && _isLongPress) onLongClickCancelEvent.Invoke();
}

}  // namespace velden::ExEventTrigger
