// The scene "PresentBox": fetches the presents, and shows their list before the home's stage.
#include "api/box/present_box_request.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "home/present_box/present_box_list.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

class PresentBoxSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    HeaderController::Instance()->On();
    GlobalMenuController::Instance()->Close();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // Load ends it
  void Kill() override { VeldenManager::state->StageObject = nullptr; }

 private:
  Task Load() {
    LoadingHold loading;
    // After a failure, which the player has been shown, the box opens as it was last seen.
    co_await WebRequestManager::OrderExecute(this, {PresentBoxRequest().PresentBoxListRequest()}).IgnoringResult();

    Started stage = StartTask(VeldenManager::GenerateStageModel());
    Ref<TemplateFile> file;
    co_await Utility::ResourceLoadCoroutine<TemplateFile>("UI/PresentBox/Prefab/PresentBoxList",
                                                          [&file](Ref<TemplateFile> loaded) { file = loaded; });
    co_await stage;
    if (file) {
      auto* list = Templates::Create<PresentBoxListController>(*file);
      DrawWithUICamera(list->gameObject());
      list->Set(VeldenManager::state->StageObject);
    }

    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
    State = CONTROLLER_STATE::IDLE;
    PlaySe(Se::SND_SYSTEM_LB_PRESENT_OPEN);
  }
};
VELDEN_COMPONENT(PresentBoxSceneController)

}  // namespace velden
