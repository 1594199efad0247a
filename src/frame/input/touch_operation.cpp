#include "frame/input/touch_operation.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/touches.h"

namespace velden {

VELDEN_COMPONENT(TouchOperation)

void TouchOperation::Setup(Ptr<GameObject> obj, Kind kind, float interval, Ptr<Camera> camera) {
  _targetObj = std::move(obj);
  _operation = kind;
  _secondsToLongPress = interval;
  _viewCamera = std::move(camera);
}

void TouchOperation::SetTargetAngle(Vector3 angle) {
  if (_targetObj) _targetObj->transform.rotation = Quaternion::FromEuler(angle);
}

void TouchOperation::OnPointerDown(PointerEvent&) {
  if (!std::exchange(_isTouch, true)) onPointerDownEvent.Invoke();
}

void TouchOperation::OnPointerUp(PointerEvent&) {
  _isTouch = false;
  _secondsPressed = 0;
  if (!std::exchange(_isLongPress, false)) onClickEvent.Invoke();
}

void TouchOperation::Update() {
  if (!Input::TouchCount()) {  // also when the press was cut off
    _isTouch = _isLongPress = false;
    _secondsPressed = 0;
  }
  if (_isTouch) {
    if (_secondsPressed >= _secondsToLongPress) _isLongPress = true;
    _secondsPressed += World::Current().unscaledDeltaTime;
  }
  if (Input::TouchCount() != 1) return;
  const Touch& touch = Input::Frame().touches.front();
  if (touch.phase == TouchPhase::ENDED) _secondsPressed = 0;
  if (touch.phase == TouchPhase::MOVED) Move(Input::Movement(0));
}

void TouchOperation::Move(Vector2 pixels) {
  if (_operation == Kind::SLIDE_ELEMENT) return Slide(pixels);
  if (!_isTouch) return;
  if (_operation == Kind::SHIFT_VIEW) {
    _viewCamera->lensShift.value += pixels * -ViewPerPixel;
  } else {
    Vector3 angle = _targetObj->transform.rotation.ToEuler();
    angle.y -= pixels.x * 0.125f;
    SetTargetAngle(angle);
  }
}

void TouchOperation::Slide(Vector2 pixels) {
  Transform& target = _targetObj->transform;
  Vector2 size = target.Size(), screen = Interface::ScreenSize();
  Vector3 place = target.Position() + Vector3{pixels.x, pixels.y, 0} * 0.5f;
  float halfWidth = std::max(screen.x, size.x) / 2, halfHeight = std::max(screen.y, size.y) / 2;
  target.SetPosition({std::clamp(place.x, -halfWidth, halfWidth), std::clamp(place.y, -halfHeight, halfHeight), 0});
}

}  // namespace velden
