// The scene "TowerLog": the friends' progress in the tower.
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/friends/friend_progress_screen.h"
#include "modes/tower/screen_scene.h"

namespace velden {

class FriendProgressScene : public TowerScreenScene {
  TaskOf<bool> Build() override {
    auto* friends = Templates::Create<FriendProgressScreen>("UI/Tower/Prefab/FriendProgress");
    UseUICamera(friends->gameObject());
    OpenList::EntryOf(friends->gameObject()).back = [this] { return GoToPreviousScene(this); };
    co_await friends->Load();  // if that fails, it says so
    co_return true;
  }
};
VELDEN_COMPONENT(FriendProgressScene, "TowerLogSceneController")

}  // namespace velden
