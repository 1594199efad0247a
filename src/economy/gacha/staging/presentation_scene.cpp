// The scene "GachaPerformance", which presents a draw's results before the result screen.
#include "economy/gacha/staging/presentation.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/screen_controller.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// No CoveredScene: the presentation covers and uncovers the screen itself.
class GachaPresentationScene : public ScreenController {
 public:
  void Setup() override {
    GameHeader::Instance()->Hide();
    FooterMenu::Instance()->Hide();
    StartTask(Present());
  }

 private:
  Task Present() {
    using Presentation = GachaPresentation;
    LoadingHold loading;
    auto file = co_await ResourceLoading::Load<TemplateFile>(Presentation::PREFAB, LifeSpan::UNTIL_SCENE_CHANGES);
    if (file)
      Templates::Create(*file, &gameObject());
    else
      Presentation::GoToResult(*this);
  }
};
VELDEN_COMPONENT(GachaPresentationScene, "GachaPerformanceSceneController")

// Replaces the controller above to leave out the presentation.
class SkippedGachaPresentation : public ScreenController {
 public:
  void Setup() override { LoadScene(this, SceneName::GachaResult); }
};
VELDEN_COMPONENT(SkippedGachaPresentation, "GachaWithoutPresentationController")

}  // namespace velden
