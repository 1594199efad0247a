// On a camera's parent: moves and turns the camera in its own frame, at once or over time.
#pragma once
#include <optional>

#include "engine/objects/fields.h"

namespace velden {

// Rotations are degrees, mixed axis by axis: from 350 to 10 goes the long way round.
class CameraOffsetInterpolation {
 public:
  VELDEN_ENUM_IN(State, IDLE, INTERPOLATE, END, COUNT)
  Vector3 CurrentPosition, CurrentRotation;

  void StartMove(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate, Vector3 endRotation, float time);
  void Update(float deltaTime);
  bool HasEnded() const { return _state == State::END; }

 private:
  Vector3 _startTranslate, _startRotation, _endTranslate, _endRotation;
  float _duration = 0;
  State _state = State::IDLE;
  float _timer = 0;
};

class CameraOffset : public Component {
 public:
  static constexpr Vector3 Unscaled{1, 1, 1};

  void ResetOffset();  // a running animation continues
  void SetOffset(Vector3 translate, Vector3 rotation);
  void StartOffsetAnimation(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate, Vector3 endRotation,
                            float time);
  bool HasAnimationEnded() const { return !_interpolation; }

  void Created() override;
  void LateUpdate() override;

 private:
  Ptr<GameObject> _camera;
  std::optional<CameraOffsetInterpolation> _interpolation;
};

}  // namespace velden
