#include "frame/input/touch_operation.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {

VELDEN_COMPONENT(TouchOperation)

void TouchOperation::Setup(Ptr<GameObject> target, Kind kind, float secondsToLongPress, Ptr<Camera> camera) {
  _target = std::move(target);
  _kind = kind;
  _secondsToLongPress = secondsToLongPress;
  _viewCamera = std::move(camera);
}

void TouchOperation::SetTargetAngle(Vector3 angle) {
  if (_target) _target->transform.rotation = Quaternion::FromEuler(angle);
}

void TouchOperation::OnPointerDown(PointerEvent&) {
  if (!std::exchange(_isPressed, true)) onPointerDownEvent.Invoke();
}

void TouchOperation::OnPointerUp(PointerEvent&) {
  _isPressed = false;
  _secondsPressed = 0;
  if (!std::exchange(_isLongPress, false)) onClickEvent.Invoke();
}

void TouchOperation::Update() {
  if (!Input::TouchCount()) {  // also if the press was cut off
    _isPressed = _isLongPress = false;
    _secondsPressed = 0;
  }
  if (_isPressed) {
    if (_secondsPressed >= _secondsToLongPress) _isLongPress = true;
    _secondsPressed += World::Current().unscaledDeltaTime;
  }
  if (Input::TouchCount() != 1) return;
  const Touch& touch = Input::ThisFrame().touches.front();
  if (touch.phase == TouchPhase::ENDED) _secondsPressed = 0;
  if (touch.phase == TouchPhase::MOVED) Move(Input::Movement(0));
}

void TouchOperation::Move(Vector2 pixels) {
  if (_kind == Kind::SLIDE_ELEMENT) return Slide(pixels);
  if (!_isPressed) return;
  if (_kind == Kind::SHIFT_VIEW) {
    _viewCamera->lensShift.value += pixels * -ViewPerPixel;
  } else {
    Vector3 angle = _target->transform.rotation.ToEuler();
    angle.y -= pixels.x * 0.125f;
    SetTargetAngle(angle);
  }
}

void TouchOperation::Slide(Vector2 pixels) {
  Transform& target = _target->transform;
  Vector2 size = target.Size(), screen = Interface::ScreenSize();
  Vector3 position = target.Position() + Vector3{pixels.x, pixels.y, 0} * 0.5f;
  float halfWidth = std::max(screen.x, size.x) / 2, halfHeight = std::max(screen.y, size.y) / 2;
  target.SetPosition(
      {std::clamp(position.x, -halfWidth, halfWidth), std::clamp(position.y, -halfHeight, halfHeight), 0});
}

}  // namespace velden
