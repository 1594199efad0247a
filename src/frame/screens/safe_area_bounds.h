#pragma once
#include "engine/objects/component.h"

namespace velden {

// Keeps a panel of a full-screen canvas off notches and rounded corners.
class SafeAreaBounds : public Component {
 public:
  void Created() override { Fit(); }
  void LateUpdate() override { Fit(); }

 private:
  void Fit();
};

}  // namespace velden
