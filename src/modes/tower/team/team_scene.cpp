// The scene "TeamMatching", which finds friends to join.
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/side_scene.h"
#include "modes/tower/team_top.h"

namespace velden {

class TeamSceneController : public TowerSideScene {
  TaskOf<bool> Build() override {
    auto* team = Templates::Create<UICanvasTeamTopController>(UICanvasTeamTopController::PREFAB);
    UseUICamera(team->gameObject());
    team->Open();
    co_return true;
  }
};
VELDEN_COMPONENT(TeamSceneController)

}  // namespace velden
