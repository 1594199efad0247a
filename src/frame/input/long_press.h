// A button that tells a tap from a long press, and the scroll view that may take a long press over.
#pragma once
#include "engine/ui/input/scroll_rect.h"

namespace velden {

class HorizontalScrollView;
class LongPressScroll;

class LongPressButton : public Component,
                        public PointerDownHandler,
                        public PointerUpHandler,
                        public PointerExitHandler {
 public:
  using LongPressEndCheck = Func<bool>;

  Event<> onClickEvent;  // released before the long press began
  Event<> onPointerDownEvent, onPointerUpEvent;
  Event<> onPointerDownWhileDisabled, onPointerUpWhileDisabled;  // instead of all others, while `IsDisabled`
  Event<> onLongPressStart, onLongPress;                         // after `longPressDelay`, then every `repeatInterval`
  Event<> onLongPressEnd;                                        // the end check has returned true
  Event<> onCancelEvent;                                         // the app was paused meanwhile
  // The end check, called at each repeat. Once it returns true, no event fires until the finger is lifted.
  void SetLongPressEndCheck(LongPressEndCheck longPressEndCheck) { _longPressEndCheck = std::move(longPressEndCheck); }
  void EndLongPress() { IsLongPressing = false; }

  Setting<float> repeatInterval{this, "repeatInterval", 0.1f};  // seconds of real time
  Setting<float> longPressDelay{this, "intervalInit", 0.5f};
  bool IsDown = false;
  bool IsLongPressing = false;
  Setting<bool> IsDisabled{this, "IsDisabled", false};
  Setting<bool> keepsPressOutside{this, "keepsPressOutside", false};  // a finger may leave it and come back
  // These can take over a long press. Unless set before the first frame, they are the nearest ones above the button.
  Ptr<LongPressScroll> Scroll;
  Ptr<HorizontalScrollView> HorizontalScroll;

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void OnPointerExit(PointerEvent& eventData) override;
  void FirstFrame() override;
  void Update() override;
  void Disabled() override;
  void Paused(bool isPaused) override;

 private:
  Task BeginLongPress();
  LongPressEndCheck _longPressEndCheck;
  double _nextRepeat = 0;
  bool _hasLongPressEnded = false;
  std::int32_t _pointerId = 0;
  StartedTask _longPress;
};

class LongPressScroll : public ScrollRect {
 public:
  bool IsDragging = false;
  Ptr<LongPressButton> pressedButton;  // released during the drag; its long press ends with it

  bool TakePressOver(Ptr<LongPressButton> button) {
    pressedButton = button;
    return IsDragging;
  }
  void OnBeginDrag(PointerEvent& eventData) override;
  void OnEndDrag(PointerEvent& eventData) override;
};

}  // namespace velden
