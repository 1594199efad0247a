// The scene "TowerResult", for developers: the window of a walk that has brought nothing.
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/fade.h"
#include "modes/tower/results/floor_modals.h"

namespace velden {

class TowerResultScene : public ScreenController {
 public:
  void Setup() override {
    FooterMenu::Instance()->Hide();
    GameHeader::Instance()->Hide();
    FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
    Templates::Create<WalkResultModal>("UI/Tower/Prefab/WalkResultModal")->Open(nullptr);
    FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  }
};
VELDEN_COMPONENT(TowerResultScene, "TowerResultSceneController")

}  // namespace velden
