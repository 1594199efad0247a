// The scene "GameMission": fetches the missions and the trophies, and shows their screen before the home's stage.
#include "api/mission/game_mission_request.h"
#include "api/user/user_request.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "home/missions/mission_screen.h"
#include "master/missions/campaign_missions.h"
#include "net/web_request_manager.h"

namespace velden {

class GameMissionSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    HeaderController::Instance()->On();
    GlobalMenuController::Instance()->Close();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // Load ends it
  void Kill() override {
    VeldenManager::state->StageObject = nullptr;
    MasterGameMissionLimitedTerm::Instance().Release();
  }

 private:
  Task Load() {
    LoadingHold loading;
    // After a failure, which the player has been shown, the missions are as they were last seen.
    UserRequest user;
    co_await WebRequestManager::ParallelExecute(this,
                                                {user.UserProfileRequest(), GameMissionRequest().MissionListRequest()})
        .IgnoringResult();

    Started stage = StartTask(VeldenManager::GenerateStageModel());
    co_await WebRequestManager::ParallelMasterLoad(this,
                                                   WebRequestManager::MstDataLoads<MasterGameMissionLimitedTerm>());
    Ref<TemplateFile> file;
    co_await Utility::ResourceLoadCoroutine<TemplateFile>("UI/GameMission/Prefab/GameMissionMain",
                                                          [&file](Ref<TemplateFile> loaded) { file = loaded; });
    co_await stage;
    if (file) {
      auto* screen = Templates::Create<GameMissionMainController>(*file);
      DrawWithUICamera(screen->gameObject());
      screen->SetTrophyCount(user.UserProfileResult());
    }

    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
    State = CONTROLLER_STATE::IDLE;
  }
};
VELDEN_COMPONENT(GameMissionSceneController)

}  // namespace velden
