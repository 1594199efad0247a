// The gallery's page of the six-button footer, whose buttons lead nowhere here.
#include "engine/objects/templates.h"
#include "home/menu/six_button_footer.h"

namespace velden {

class GalleryFooter : public Component {
 public:
  void Created() override {
    auto* footer = Templates::Create<FooterController>("UI/HeaderAndGlobal/Prefab/FooterCanvas", &gameObject());
    footer->Setup();
    footer->On();
    for (ExButton* button : gameObject().GetInChildren<ExButton>()) {
      const String& scene = button->Get<FooterButtonController>()->SceneName();
      button->SetCoroutine({}, {});
      OnClick(button, [footer, scene] { footer->SwitchingButtonSameScene(scene); });
    }
  }
};
VELDEN_COMPONENT(GalleryFooter)

}  // namespace velden
