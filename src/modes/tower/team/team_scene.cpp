// The scene "TeamMatching", which finds friends to join.
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/side_scene.h"
#include "modes/tower/team_top.h"

namespace velden {

class TeamScene : public TowerSideScene {
  TaskOf<bool> Build() override {
    auto* team = Templates::Create<TeamTopScreen>(TeamTopScreen::PREFAB);
    UseUICamera(team->gameObject());
    team->Open();
    co_return true;
  }
};
VELDEN_COMPONENT(TeamScene, "TeamSceneController")

}  // namespace velden
