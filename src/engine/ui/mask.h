// Masks hide what lies below them in the tree and reaches over their edge. Canvases sorted apart are not hidden.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// By the shape of the graphic beside it.
class Mask : public Component {
 public:
  Mask();
  Setting<bool> showMaskGraphic{this, "showMaskGraphic", true};
};

// By its own rectangle: cheaper, for scroll views.
class RectMask : public Component {
 public:
  RectMask();
};

}  // namespace velden
