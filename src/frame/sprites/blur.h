#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/graphic.h"

namespace velden {

// Blurs the image beside it, and no other.
class BlurEffect : public MeshEffect {
 public:
  Setting<float> distance{this, "distance", 0};  // how far the picture runs out, in its own units
  void ModifyMesh(Shape& shape) override;
};

}  // namespace velden
