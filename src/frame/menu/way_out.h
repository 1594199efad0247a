// A page's own close button, shown where the footer's back button can't be reached: over a modal, on a result, in a
// scene without a footer. It lies beside the page's controller, so code that opens the page needn't ask for it.
#pragma once
#include "engine/ui/input/button.h"

namespace velden {

class WayOut : public Component {
 public:
  void Created() override;
  void LateUpdate() override;
  void Disabled() override;  // switched off while a picture covers the page

 private:
  Part<Button> _button{this, "_button"};
  OptionalPart<GameObject> _footerRoom{this, "_footerRoom"};  // left free for the footer
};

}  // namespace velden
