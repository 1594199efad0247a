// Keeps a camera's framing on every screen: a tall one sees more above and below, a wide one more at the sides.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class Camera;

class CameraAspectResolver : public Component {
 public:
  void SetSensorSize(float width, float height) { _sensorSize = Vector2{width, height}; }  // millimeters

  void FirstFrame() override;
  void Update() override;

 private:
  Ptr<Camera> _camera;
  Setting<Vector2> _sensorSize{this, "_sensorSize", {9, 16}};
};

}  // namespace velden
