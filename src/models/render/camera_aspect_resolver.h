// Keeps a camera's framing on every screen: a tall one sees more above and below, a wide one more at the sides.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class Camera;

class CameraAspectResolver : public Component {
 public:
  // Only its proportion counts: a tall screen sees as much at the sides as one of this form.
  void SetSensorSize(Vector2 size) { _sensorSize = size; }

  void FirstFrame() override;
  void Update() override;

 private:
  Ptr<Camera> _camera;
  Setting<Vector2> _sensorSize{this, "_sensorSize", {9, 16}};
};

}  // namespace velden
