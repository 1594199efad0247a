// The scene "GameMission": fetches the missions and the trophies, and shows their screen before the home's stage.
#include "api/mission/game_mission_request.h"
#include "api/user/user_request.h"
#include "home/missions/mission_screen.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

class MissionScene : public HomeStageScene {
 public:
  void CleanUp() override {
    HomeStageScene::CleanUp();
    MasterGameMissionLimitedTerm::Instance().Release();
  }

 private:
  Task Load() override {
    // After a failure, which the player has seen, the missions stay as they were.
    VeldenManager::state->missions->areMissionsKnown = false;
    auto profile = UserRequest::Profile();
    co_await WebRequestManager::RunTogether(this, {profile, GameMissionRequest::Missions()}).IgnoringResult();
    co_await MasterLoading::LoadTables(this, MasterLoading::LoadTasksOf<MasterGameMissionLimitedTerm>());
    auto* screen = co_await CreateScreen<MissionScreen>("UI/GameMission/Prefab/GameMissionMain");
    screen->ShowTrophyCounts(profile.Answer());
  }
};
VELDEN_COMPONENT(MissionScene, "GameMissionSceneController")

}  // namespace velden
