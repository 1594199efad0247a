// The scene "QuestOrder": fetches the orders, and shows their list in front of the home's stage.
#include "api/order/quest_order_request.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"
#include "quest/orders/order_screen.h"

namespace velden {

class QuestOrderScene : public HomeStageScene {
  Task Load() override {
    // If this fails, the player has been told so, and sees the orders as they were last known.
    co_await WebRequestManager::RunInOrder({QuestOrderRequest::Orders()}).IgnoringResult();
    Ptr<QuestOrderScreen> list = co_await CreateScreen<QuestOrderScreen>(QuestOrderScreen::PREFAB);
    co_await NextFrame();  // creates the screen in one frame, its rows in the next
    list->Begin();
  }
};
VELDEN_COMPONENT(QuestOrderScene, "QuestOrderSceneController")

}  // namespace velden
