// Turns its object around the vertical, its back to the camera.
#pragma once
#include "engine/motion/camera.h"

namespace velden {

class YAxisBillboard : public Component {
 public:
  Ptr<Camera> TargetCamera;                       // if not set, the main camera
  Setting<bool> Inverse{this, "Inverse", false};  // turns its front to the camera instead
  void Update() override;
};

}  // namespace velden
