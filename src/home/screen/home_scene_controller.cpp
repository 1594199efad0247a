// The scene "Home": the header, the footer, and between them the home screen.
// TODO: the favorite rider and tavrin on their stage, the disaster event's tables, and the home screen itself
// (UI/Home/Prefab/Home), whose OnFadeInEndEvent ends the fade.
// TODO: offer to download the game's data again where AssetBundleManager's LOAD_WARNING is set.
#include "frame/scenes/fade.h"
#include "frame/screens/controller.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"

namespace velden {

class HomeSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    GlobalMenuController::Instance()->Home();
    HeaderController::Instance()->On();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(WaitCoroutines(Tasks(), [this] { Init(); }));
  }

 private:
  void Init() {
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
    State = CONTROLLER_STATE::IDLE;
  }
};
VELDEN_COMPONENT(HomeSceneController)

}  // namespace velden
