// Fits shared motions to a rider's height.
#pragma once
#include <algorithm>

#include "engine/objects/component.h"

namespace velden {

// TODO: Setup, and the correction of the lumbar bone in the late update.
class RiderHeightFix : public Component {
 public:
  bool isFix = false;
  bool IsFixXZ = true;
  void SetHeightFixRatio(float ratio) { _heightFixRatio = std::clamp(ratio, 0.0f, 1.0f); }
  float HeightFixRatio() const { return _heightFixRatio; }

 private:
  float _heightFixRatio = 1;
};

}  // namespace velden
