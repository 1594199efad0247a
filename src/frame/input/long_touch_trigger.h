#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/input/event_trigger.h"

namespace velden::ExEventTrigger {

// Tells a click from a long click, in game time. It needs a check that says when a long click is over.
class LongTouchTrigger : public EventTrigger {
 public:
  using LongPressEndCheck = Func<bool>;
  void SetLongPressEndCheck(LongPressEndCheck longPressEndCheck) { _longPressEndCheck = std::move(longPressEndCheck); }

  Event<> onPointerDownEvent, onPointerUpEvent, onPointerExitEvent, onClickEvent;
  Event<> onLongClickStartEvent, onLongClickEndEvent, onLongClickCancelEvent;
  Setting<float> longClickStartTime{this, "longClickStartTime", 0.5f};
  float SecondsPressed = 0;

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void OnPointerExit(PointerEvent& eventData) override;
  void Update() override;
  void Disabled() override { _isPressed = _isLongPress = false; }  // the release won't reach it

 private:
  LongPressEndCheck _longPressEndCheck;
  bool _isPressed = false, _isLongPress = false;
};

}  // namespace velden::ExEventTrigger
