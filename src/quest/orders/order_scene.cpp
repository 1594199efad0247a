// The scene "QuestOrder": fetches the orders, and shows their list before the home's stage.
#include "api/order/quest_order_request.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "net/web_request_manager.h"
#include "quest/orders/order_list.h"

namespace velden {

class QuestOrderSceneController : public VeldenBaseController {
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
    Ref<TemplateFile> file;
    Started stage = StartTask(VeldenManager::GenerateStageModel());
    // After a failure, which the player has been shown, the orders are those last seen.
    co_await WebRequestManager::OrderExecute(this, {QuestOrderRequest().OrderListRequest()}).IgnoringResult();
    co_await Utility::ResourceLoadCoroutine<TemplateFile>(QuestOrderListController::PREFAB,
                                                          [&file](Ref<TemplateFile> loaded) { file = loaded; });
    co_await stage;
    if (file) {
      auto* list = Templates::Create<QuestOrderListController>(*file);
      DrawWithUICamera(list->gameObject());
      list->Set();
    }
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
    State = CONTROLLER_STATE::IDLE;
  }
};
VELDEN_COMPONENT(QuestOrderSceneController)

}  // namespace velden
