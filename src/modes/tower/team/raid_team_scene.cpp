// The scene "TeamMatching", which finds friends to join.
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/raid_team_screen.h"
#include "modes/tower/screen_scene.h"

namespace velden {

class RaidTeamScene : public TowerScreenScene {
  TaskOf<bool> Build() override {
    auto* team = Templates::Create<RaidTeamScreen>(RaidTeamScreen::PREFAB);
    UseUICamera(team->gameObject());
    team->Open();
    co_return true;
  }
};
VELDEN_COMPONENT(RaidTeamScene, "TeamSceneController")

}  // namespace velden
