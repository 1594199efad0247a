#pragma once
#include "engine/ui/layout.h"
#include "frame/screens/screen_controller.h"

namespace velden {

// What other code needs to know of a list: its spacing.
class ListBase : public ScreenController {
 public:
  virtual Padding GetPadding() const { return {}; }
  virtual float GetSpacingHeight() const { return 0; }
};

}  // namespace velden
