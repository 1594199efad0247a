#pragma once
#include "engine/ui/layout.h"
#include "frame/screens/screen_controller.h"

namespace velden {

// What others ask of a list: how it is spaced.
class ListBase : public ScreenController {
 public:
  virtual Padding GetPadding() const { return {}; }
  virtual float GetSpacingHeight() const { return 0; }
};

}  // namespace velden
