#include "frame/input/long_touch_trigger.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden::ExEventTrigger {

VELDEN_COMPONENT(LongTouchTrigger)

void LongTouchTrigger::Update() {
  if (!_longClickEndCheck) return Log::Warning("ロングクリック終了条件デリゲートがヌルです");
  if (!_pressing) return;
  SecondsPressed += gameObject().world().deltaTime;
  if (_isLongPress) {
    if (!_longClickEndCheck()) return;
    onLongClickEndEvent.Invoke();
    _pressing = _isLongPress = false;
  } else if (SecondsPressed > longClickStartTime) {
    _isLongPress = true;
    onLongClickStartEvent.Invoke();
  }
}

void LongTouchTrigger::OnPointerDown(PointerEvent&) {
  onPointerDownEvent.Invoke();
  _pressing = !_pressing;  // a second finger ends it
  if (!_pressing) return;
  _isLongPress = false;
  SecondsPressed = 0;
}

void LongTouchTrigger::OnPointerUp(PointerEvent&) {
  onPointerUpEvent.Invoke();
  if (!std::exchange(_pressing, false)) return;
  (_isLongPress ? onLongClickCancelEvent : onClickEvent).Invoke();
}

void LongTouchTrigger::OnPointerExit(PointerEvent&) {
  onPointerExitEvent.Invoke();
  if (std::exchange(_pressing, false) && _isLongPress) onLongClickCancelEvent.Invoke();
}

}  // namespace velden::ExEventTrigger
