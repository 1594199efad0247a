// Masks cut off what lies below them in the tree and extends beyond their edge. Canvases with their own sorting order
// are not cut off.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// By the shape of the graphic beside it.
class Mask : public Component {
 public:
  Mask();
  Setting<bool> showMaskGraphic{this, "showMaskGraphic", true};
};

// Cuts by its own rectangle. That is cheaper, and suits scroll views.
class RectMask : public Component {
 public:
  RectMask();
};

}  // namespace velden
