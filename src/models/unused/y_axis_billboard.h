// Turns its object around the vertical, its back to the camera.
#pragma once
#include "engine/motion/camera.h"

namespace velden {

class YAxisBillboard : public Component {
 public:
  Ptr<Camera> TargetCamera;                       // the main camera where it is not set
  Setting<bool> Inverse{this, "Inverse", false};  // its front instead
  void Update() override;
};

}  // namespace velden
