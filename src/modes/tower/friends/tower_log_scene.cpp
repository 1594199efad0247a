// The scene "TowerLog": the friends' progress in the tower.
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "modes/tower/friends/friend_progress.h"

namespace velden {

class TowerLogSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    GlobalMenuController::Instance()->Close();
    HeaderController::Instance()->Off();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // the end of Load ends it

 private:
  Task Load() {
    LoadingHold loading;
    auto* friends = Templates::Create<UICanvasTowerFriendProgressController>("UI/Tower/Prefab/FriendProgress");
    DrawWithUICamera(friends->gameObject());
    co_await friends->Set();
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
    State = CONTROLLER_STATE::IDLE;
  }
};
VELDEN_COMPONENT(TowerLogSceneController)

}  // namespace velden
