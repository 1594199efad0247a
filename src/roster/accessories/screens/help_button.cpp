// The help button of an accessory screen. It also opens the help when the screen is first seen.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/tutorial/help_pages.h"
#include "sound/se.h"

namespace velden {

class AccessoryHelpButton : public Component {
  void FirstFrame() override {
    OnClick(Get<Button>(), [this] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      HelpPages::Show(_kind.value);
    });
    HelpPages::ShowOnce(_kind.value);
  }

  Setting<EnumTutorialFirstViewScene> _kind{this, "kind"};
};
VELDEN_COMPONENT(AccessoryHelpButton)

}  // namespace velden
