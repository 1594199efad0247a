#include "models/render/camera_offset.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/geometry.h"

namespace velden {

VELDEN_COMPONENT(CameraOffset)

void CameraOffsetInterpolation::StartMove(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate,
                                          Vector3 endRotation, float time) {
  _startTranslate = startTranslate;
  _startRotation = startRotation;
  _endTranslate = endTranslate;
  _endRotation = endRotation;
  _duration = time;
  _state = State::INTERPOLATE;
  _timer = 0;
}

void CameraOffsetInterpolation::Update(float deltaTime) {
  if (_state != State::INTERPOLATE) return;
  _timer += deltaTime;
  float t = _timer < _duration ? _timer / _duration : 1;
  CurrentPosition = Lerp(_startTranslate, _endTranslate, t);
  CurrentRotation = Lerp(_startRotation, _endRotation, t);
  if (t > 1 - 1e-6f) _state = State::END;
}

void CameraOffset::ResetOffset() {
  transform().SetPosition({});
  transform().rotation = {};
}

void CameraOffset::SetOffset(Vector3 translate, Vector3 rotation) {
  Matrix camera = _camera ? LocalMatrix(_camera->transform) : Matrix{};
  Matrix rig = camera * Matrix::Of(translate, Quaternion::FromEuler(rotation), Unscaled) * camera.Inverse();
  transform().SetPosition(rig.position);
  transform().rotation = rig.Rotation();
}

void CameraOffset::StartOffsetAnimation(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate,
                                        Vector3 endRotation, float time) {
  _interpolation.emplace().StartMove(startTranslate, startRotation, endTranslate, endRotation, time);
  SetOffset(startTranslate, startRotation);
}

void CameraOffset::Created() {
  // Objects below this one wake later, and so still count as inactive.
  auto cameras = gameObject().GetInChildren<Camera>(/*inactiveToo=*/true);
  if (!cameras.empty()) _camera = &cameras.front()->gameObject();
}

void CameraOffset::LateUpdate() {
  if (!_interpolation) return;
  _interpolation->Update(World::Current().deltaTime);
  SetOffset(_interpolation->CurrentPosition, _interpolation->CurrentRotation);
  if (_interpolation->HasEnded()) _interpolation.reset();
}

}  // namespace velden
