// The scene "QuestOrder": fetches the orders, and shows their list before the home's stage.
#include "api/order/quest_order_request.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"
#include "quest/orders/order_screen.h"

namespace velden {

class QuestOrderScene : public HomeStageScene {
  Task Load() override {
    // After a failure, which the player has been shown, the orders are those last seen.
    co_await WebRequestManager::RunInOrder({QuestOrderRequest::Orders()}).IgnoringResult();
    Ptr<QuestOrderScreen> list = co_await CreateScreen<QuestOrderScreen>(QuestOrderScreen::PREFAB);
    co_await NextFrame();  // the screen in one frame, its rows in the next
    list->Begin();
  }
};
VELDEN_COMPONENT(QuestOrderScene, "QuestOrderSceneController")

}  // namespace velden
