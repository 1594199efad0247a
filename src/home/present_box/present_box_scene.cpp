// The scene "PresentBox": fetches the presents, and shows their list before the home's stage.
#include "api/box/present_box_request.h"
#include "home/present_box/present_box_screen.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

class PresentBoxScene : public HomeStageScene {
  Task Load() override {
    // After a failure, which the player has seen, the box opens as it was last time.
    VeldenManager::state->missions->presentBoxListInfo->IsKnown = false;
    co_await WebRequestManager::RunInOrder({PresentBoxRequest::Presents()}).IgnoringResult();
    (co_await CreateScreen<PresentBoxScreen>("UI/PresentBox/Prefab/PresentBoxList"))->Begin();
    PlaySe(Se::SND_SYSTEM_LB_PRESENT_OPEN);
  }
};
VELDEN_COMPONENT(PresentBoxScene, "PresentBoxSceneController")

}  // namespace velden
