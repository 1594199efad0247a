#include "frame/input/long_press.h"

#include "basics/wait_objects.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/input_locks.h"
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

VELDEN_COMPONENT(LongPressButton)
VELDEN_COMPONENT(LongPressScroll)

namespace {
Task KeepTouchesOff() {
  InputLock lock(InputLockReason::LONG_PRESS_BUTTON);
  auto isTouched = [] {
    auto& touches = Input::ThisFrame().touches;
    return !touches.empty() && touches.front().phase < TouchPhase::ENDED;
  };
  while (isTouched()) co_await NextFrame();
}
}  // namespace

void LongPressButton::FirstFrame() {
  if (!Scroll) Scroll = gameObject().GetInParents<LongPressScroll>();
  if (!HorizontalScroll) HorizontalScroll = gameObject().GetInParents<HorizontalScrollView>();
}

void LongPressButton::OnPointerDown(PointerEvent& eventData) {
  if (IsDisabled) return onPointerDownWhileDisabled.Invoke();
  IsDown = true;
  _pointerId = eventData.pointerId;
  onPointerDownEvent.Invoke();
  _longPress.Stop();
  _longPress = StartTask(BeginLongPress());
}

Task LongPressButton::BeginLongPress() {
  co_await WaitForSecondsRealTime(longPressDelay);
  IsLongPressing = true;
  _hasLongPressEnded = false;
  _nextRepeat = gameObject().world().unscaledTime + repeatInterval;
  onLongPressStart.Invoke();
}

void LongPressButton::Update() {
  auto& touches = Input::ThisFrame().touches;
  if (IsDown && std::ranges::find(touches, _pointerId, &Touch::id) == touches.end()) {
    PointerEvent lifted;  // lifted outside the button, while it received no touches
    OnPointerExit(lifted);
  }
  double now = gameObject().world().unscaledTime;
  if (!IsLongPressing || _hasLongPressEnded || _nextRepeat >= now) return;
  _nextRepeat = now + repeatInterval;
  onLongPress.Invoke();
  if (!_longPressEndCheck || !_longPressEndCheck()) return;
  _hasLongPressEnded = true;
  // Runs on an object that outlives this button, since a press often opens another screen.
  if (auto locks = LastingInputLocks::Instance()) locks->StartTask(KeepTouchesOff());
  onLongPressEnd.Invoke();
}

// Also called when a drag takes over the touch.
void LongPressButton::OnPointerUp(PointerEvent& eventData) {
  bool wasDown = std::exchange(IsDown, false);
  if (IsDisabled) {
    _longPress.Stop();  // it was disabled under the finger
    onPointerUpWhileDisabled.Invoke();
    IsLongPressing = false;
    return;
  }
  if (!wasDown) return;  // the finger had left
  onPointerUpEvent.Invoke();
  if (!IsLongPressing) {
    _longPress.Stop();
    bool isScrolled = (Scroll && Scroll->IsDragging) || (HorizontalScroll && HorizontalScroll->IsDragging);
    if (!isScrolled && !eventData.isDragging) onClickEvent.Invoke();
    return;
  }
  if (Scroll && Scroll->TakePressOver(this)) return;
  if (HorizontalScroll && HorizontalScroll->TakePressOver(this)) return;
  IsLongPressing = false;
}

void LongPressButton::OnPointerExit(PointerEvent& eventData) {
  bool isCutOff = !eventData.pressed;  // the release won't reach the button
  if (_hasLongPressEnded) {
    _hasLongPressEnded = IsDown = IsLongPressing = false;
  } else if (IsDown && (isCutOff || !keepsPressOutside)) {
    if (IsLongPressing) return OnPointerUp(eventData);
    _longPress.Stop();
    IsDown = false;
    onPointerUpEvent.Invoke();
  }
}

void LongPressButton::Disabled() { _hasLongPressEnded = IsDown = IsLongPressing = false; }

// A short press ends without an event, but an animator beside the button that shows the press must still end it.
void LongPressButton::Paused(bool isPaused) {
  if (!isPaused) return;
  auto* animator = Get<Animator>();
  if (std::exchange(IsDown, false) && animator) animator->SetTrigger("Leave");
  _longPress.Stop();
  if (std::exchange(IsLongPressing, false)) onCancelEvent.Invoke();
}

void LongPressScroll::OnBeginDrag(PointerEvent& eventData) {
  ScrollRect::OnBeginDrag(eventData);
  IsDragging = true;
}

void LongPressScroll::OnEndDrag(PointerEvent& eventData) {
  ScrollRect::OnEndDrag(eventData);
  IsDragging = false;
  if (pressedButton) pressedButton->IsLongPressing = false;
  pressedButton = nullptr;
  vertical = true;
}

}  // namespace velden
