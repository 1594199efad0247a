#pragma once
#include "engine/ui/layout.h"
#include "frame/screens/controller.h"

namespace velden {

// What others ask of a list: how it is spaced.
class ViewBaseController : public VeldenBaseController {
 public:
  virtual Padding GetPadding() const { return {}; }
  virtual float GetSpacingHeight() const { return 0; }
};

}  // namespace velden
