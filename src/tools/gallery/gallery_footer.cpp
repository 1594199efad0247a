// The gallery's page of what the game no longer opens: the old option screen, and the six-button footer, whose buttons
// lead nowhere here.
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/six_button_footer.h"

namespace velden {

class GalleryFooter : public Component {
 public:
  void Created() override {
    auto* footer = Templates::Create<SixButtonFooter>("UI/HeaderAndGlobal/Prefab/FooterCanvas", &gameObject());
    footer->Hide();
    footer->SwitchOn();
    for (TaskButton* button : gameObject().GetInChildren<TaskButton>()) {
      const String& scene = button->Get<FooterMenuButton>()->SceneName();
      button->RunWhenClicked({}, {});
      OnClick(button, [footer, scene] { footer->DisableButtonOf(scene); });
    }
  }
  // The old screens ask for the game's own footer, which would lead out of the gallery.
  void LateUpdate() override {
    if (FooterMenu::Exists()) FooterMenu::Instance()->Hide();
  }
};
VELDEN_COMPONENT(GalleryFooter)

}  // namespace velden
