#pragma once
#include "engine/objects/component.h"
namespace velden {
class UICanvasClimbHomeController : public Component {
 public:
  float GetStepSpeedRate() const { return speed; }
  float speed = 1;
};
}  // namespace velden
