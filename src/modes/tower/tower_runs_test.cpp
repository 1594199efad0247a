// The tower's tasks that send a call themselves.
#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/testing/answers.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/user/resource.h"
#include "engine/testing/fake_server.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "frame/testing/game_stage.h"
#include "modes/raid/result/result_calls.h"
#include "modes/tower/tower_ways.h"
#include "net/connection.h"
#include "state/modes/tower_common.h"

namespace velden {
namespace {

constexpr auto Refusal = R"({"action": 3, "name": "", "message": "", "code": 12345})";

class Result : public Component {
 public:
  bool mayBeLeft = false;
  Task Close() { mayBeLeft = co_await MarkRaidResultAsSeen(); }
};

class TowerRunsTest : public testing::Test {
 protected:
  TowerRunsTest() {
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
  }
  GameStage stage{"Tower"};
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
};

// Others have beaten the dragon: its result is shown only once everything about it has come.
TEST_F(TowerRunsTest, AResultWaitsForItsCalls) {
  TowerCommon::state->TowerIds.Add("spire");
  server.On("raid/resource", {.body = Encode(Filled(OutputRaidResource{}))});
  server.On("raid/reward/defeat/receive", {.status = 400, .body = Refusal});
  auto leave = [&] { return screen->StartTask(TowerWays::LeaveForResult(screen, /*fades=*/false).IgnoringResult()); };
  StartedTask run = leave();
  stage.WaitUntil([&] { return stage.IsShown("OK"); });
  stage.Wait(1);
  stage.Tap("OK");
  stage.WaitUntil([&] { return run.IsOver(); });
  EXPECT_FALSE(TouchCover::IsUp());

  server.On("raid/reward/defeat/receive", {.body = Encode(Filled(OutputRaidRewardDefeatReceive{.DefeatPoint = 12}))});
  server.On("tower/ranking/defeat/my_rank", {.body = Encode(New<OutputTowerRankingDefeatMyRank>(9u, 3u))});
  server.On("user/resource", {.body = Encode(Filled(OutputUserResource{}))});
  run = leave();
  stage.WaitUntil([&] { return run.IsOver(); });
  stage.WaitUntil([&] { return stage.Scene() == "RaidResult"; });
  RaidDefeat defeat = TakeOpening().raidDefeat;
  EXPECT_EQ(defeat.reward->DefeatPoint, 12u);
  EXPECT_EQ(defeat.rank->Rank, 3u);
}

TEST_F(TowerRunsTest, AResultIsLeftAlsoWithoutAnAnswer) {
  auto* result = stage.world.Create<Result>("Result");
  server.On("raid/battle/result_end", {.status = 400, .body = Refusal});
  StartedTask run = result->StartTask(result->Close());
  stage.WaitUntil([&] { return stage.IsShown("OK"); });
  stage.Wait(1);
  stage.Tap("OK");
  stage.WaitUntil([&] { return run.IsOver(); });
  EXPECT_TRUE(result->mayBeLeft);
  EXPECT_FALSE(TouchCover::IsUp());
}

}  // namespace
}  // namespace velden
