// The scene "TeamMatching", which finds friends to join.
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/side_scene.h"

namespace velden {

class TeamSceneController : public TowerSideScene {
  TaskOf<bool> Build() override {
    DrawWithUICamera(*Templates::Create("UI/Tower/Prefab/FM001UICanvasFriendMatchingTop"));
    co_return true;
  }
};
VELDEN_COMPONENT(TeamSceneController)

}  // namespace velden
