// Keeps a camera's framing on every screen: a tall one sees more above and below, a wide one more at the sides.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class Camera;

class CameraAspectResolver : public Component {
 public:
  // Only the aspect ratio counts: a taller screen sees as much at the sides as one with this ratio.
  void SetSensorSize(Vector2 size) { _sensorSize = size; }

  void FirstFrame() override;
  void Update() override;

 private:
  Ptr<Camera> _camera;
  Setting<Vector2> _sensorSize{this, "_sensorSize", {9, 16}};
};

}  // namespace velden
