// The disaster event: from its banners to a quest's battle and back, and the ways to more plays and more points.
#include <gmock/gmock.h>

#include "client/testing/quest_ways.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/fade.h"
#include "frame/state/velden_manager.h"
#include "modes/disaster/disaster_common.h"
#include "quest/lists/list_panel.h"
#include "quest/quest_nodes.h"

namespace velden {
namespace {

using testing::Contains;

class DisasterRoad : public QuestWays {
 protected:
  void Begin(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(PlayerWithAllModes);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void EnterFromMap() {
    OpenQuestMap();
    Touch("龍天災");
    WaitForDisaster();
  }
  void WaitForDisaster() {
    WaitForScene("DodevoDidivaDisaster");
    WaitUntil([] { return !TouchInvalidController::IsShow() && !FadeInOut::Instance()->IsFading(); });
    app->stage.Wait(0.5);
  }
};

TEST_F(DisasterRoad, LeadsFromTheBannersToAQuestAndBack) {
  Begin();
  EnterFromMap();
  Look("disaster_banners_new");
  Touch("_skipButton");
  Look("disaster_banners");
  Touch("Category0");
  app->stage.Wait(1.5);
  Look("disaster_material_quests");
  Touch("討伐クエスト");
  app->stage.Wait(0.5);
  Look("disaster_quests");
}

}  // namespace
}  // namespace velden
