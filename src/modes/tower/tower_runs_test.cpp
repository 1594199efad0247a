// The tower's tasks that send a call themselves.
#include "api/shared/shared.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "engine/testing/fake_server.h"
#include "frame/state/velden_manager.h"
#include "frame/testing/game_stage.h"
#include "modes/tower/tower_common.h"
#include "modes/tower/tower_end_info.h"

namespace velden {
namespace {

class TowerRunsTest : public testing::Test {
 protected:
  TowerRunsTest() {
    VeldenManager::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
  }
  GameStage stage{"Tower"};
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
};

TEST_F(TowerRunsTest, TheEndOfAClimbLeavesItsResult) {
  server.On("tower/end", {.body = Encode(Filled(OutputTowerEnd{.TowerBlessListArray = {New<CommonAllItem>()}}))});
  Started run = screen->StartTask(TowerCommon::TowerEnd(screen, "spire", 4).IgnoringResult());
  stage.WaitUntil([&] { return run.IsOver(); });
  EXPECT_EQ(Decode<InputTowerEnd>(server.calls.at(0).body)->Step, 4u);
  EXPECT_TRUE(TowerCommon::state->LastTowerEndInfo->IsUserResourceUpdate());
  EXPECT_FALSE(TowerCommon::state->LastTowerEndInfo->IsFloorClear());
}

TEST_F(TowerRunsTest, LikesThatCannotBeLoadedAreAnEmptyList) {
  server.On("tower/support/list",
            {.status = 400, .body = R"({"action": 3, "name": "", "message": "", "code": 12345})"});
  Ref<OutputTowerSupportList> shown;
  Task load = TowerRequest()
                  .LatestLikeListLoadForStamina("spire", screen, [&](auto& likes) { shown = likes; })
                  .IgnoringResult();
  screen->StartTask(std::move(load));
  stage.WaitUntil([&] { return stage.IsShown("OK"); });
  stage.Wait(1);
  stage.Tap("OK");
  stage.WaitUntil([&] { return bool(shown); });
  EXPECT_EQ(shown->LikedUsersArray.Count(), 0);
}

}  // namespace
}  // namespace velden
