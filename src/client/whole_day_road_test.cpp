// A day of a player who has everything: its modes live together, on one stamina, one clock, one party and one back key.
#include <gmock/gmock.h>

#include "api/observation/observation_calls.h"
#include "api/tower/raid_groups.h"
#include "client/testing/belongings.h"
#include "client/testing/step_ways.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/help_pages.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rules/orders.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

class WholeDayRoad : public StepWays {
 protected:
  using enum EnumQuestCategory;

  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  void Pass(int hours) {
    constexpr std::int64_t Hour = 60 * 60 * 1000;
    app->stage.world.startedAt += hours * Hour;
    app->stage.Step(2);
  }
  // Back at home, no window may be left open, and the client must know all that the player has.
  void EndAtHome(const char* of) {
    SCOPED_TRACE(of);
    SettleAtHome();
    app->stage.Wait(0.5);
    EXPECT_EQ(OpenList::Names(), "HomeScene");
    EXPECT_EQ(WrongBelongings(app->server.game), "");
  }
  void ReceiveAll() {
    Touch("一括受け取り");
    WaitUntil([this] { return IsTouchable("OK") || IsTouchable("閉じる"); });
    Touch(IsTouchable("OK") ? "OK" : "閉じる");
  }
  void Fight() {  // from a quest's detail
    StartOpenedQuest();
    FightBattle();
    PageThroughResult();
  }
  // Touches whichever of these can be touched, until the scene has come.
  void PassTo(const char* scene, std::initializer_list<const char*> ways) {
    WaitUntil([&] {
      for (const char* next : ways)
        if (IsTouchable(next)) app->stage.Tap(next);
      return app->stage.world.activeScene().name == scene;
    });
    WaitUntil([] { return !TouchCover::IsUp(); });
  }
};

TEST_F(WholeDayRoad, OneDayOfAPlayerWhoHasEverything) {
  StartAs([] {
    SandboxPlayer who = PlayerInTower(12);
    sandbox::ServerSide side;
    MeetGroupBoss(who, *who.towers[0]);
    return who;
  });
  MarkTowerAsVisited();
  HelpPages::MarkAsSeen(EnumTutorialFirstViewScene::QUEST_ORDER);
  int presents = PlayerOnServer().presents.Count();
  StartDaysLater(1);
  ArriveAtHome();
  EXPECT_GT(PlayerOnServer().presents.Count(), presents) << "the login bonuses";
  EndAtHome("the morning");

  Touch("_presentButton");
  ReceiveAll();
  GoByFooter("_homeButton");
  EndAtHome("the presents");

  app->server.game.Change([](SandboxPlayer& player) {  // has done all but the last play of the first order
    const sandbox::Order& order = *player.orders[0];
    sandbox::AdvanceOrder(player, *QuestFamily::Of(order.category).GetQuest(order.questId), order.goal - 1);
  });
  Touch("_questOrderButton");
  Touch("詳細");
  Touch("クエストへ");
  Fight();
  Touch("_questOrderButton");
  Touch("受け取る");
  Touch("_buttonClose");
  WaitFor("遊び方");
  GoByFooter("_homeButton");
  EndAtHome("the orders");

  TouchQuest(DAILY_QUEST, "daily_snack_normal");
  Fight();
  Touch("クエスト一覧");
  WaitForList();
  GoByFooter("_homeButton");
  EndAtHome("a daily quest");

  Touch("_presentButton");
  GoByFooter("_battleArenaButton");
  Touch("閉じる");  // closes the arena's explanation
  Touch("Quest0");
  Touch("閉じる");  // closes the quest's missions
  Fight();
  for (int challenge = 2; challenge <= 5; ++challenge) {
    Touch("_restartButton");
    WaitForScene("Battle");
    FightBattle();
    PageThroughResult();
  }
  EXPECT_EQ(app->stage.TextOf("_afterStamina"), "不足 1") << "no play is left";
  EXPECT_EQ(PlayerOnServer().arenas[0]->bests.Count(), 1);
  Touch("_arenaButton");
  WaitFor("Quest0");
  GoByFooter("_homeButton");
  EndAtHome("the arena");

  Touch("_towerRaidButtonForHome");
  WaitForScene("Tower");
  auto waitForClimb = [&] {
    WaitUntil([this] {
      for (const char* next : {"先へ進む", "閉じる", "_staging"})
        if (IsTouchable(next)) app->stage.Tap(next);
      return IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton");
    });
  };
  waitForClimb();
  Touch("_crossingButton");
  WaitUntil([this] { return CountCalls("api/tower/end") > 0; });
  waitForClimb();
  GoByFooter("_homeButton");
  EndAtHome("the climb");
  EXPECT_GT(PlayerOnServer().towers[0]->progress + PlayerOnServer().towers[0]->floor * 10'000, 120'000u);

  Touch("_towerRaidButtonForHome");
  WaitForScene("Tower");
  waitForClimb();
  Touch("_raidButton");
  WaitForScene("Raid");
  Touch("_battleButton");
  WaitForScene("Battle");
  FightBattle();
  PassTo("Tower", {"_okButton", "OK", "閉じる", "_backButton"});
  waitForClimb();
  GoByFooter("_homeButton");
  EndAtHome("the raid");
  {
    sandbox::ServerSide side;
    EXPECT_GT(PlayerOnServer().towers[0]->groupBoss->CurrentHp, 0u);
    EXPECT_GT(sandbox::DamageBy(*PlayerOnServer().towers[0], PlayerOnServer().id), 0u);
  }

  Pass(5);
  Touch("_buildupButton");
  Touch("_observationButton");
  Touch("_btnAllEnd");
  Touch("ObservationReturn/_staging");
  Touch("ObservationRewardModal/_buttonClose");
  Touch("_btnAllStart");
  WaitUntil([this] { return !IsTouchable("_btnAllStart"); });
  GoByFooter("_homeButton");
  EndAtHome("the observation teams");
  EXPECT_TRUE(PlayerOnServer().observations.Any([](auto& team) { return team->EndAt > sandbox::Now(); }));

  OpenMenu();
  Touch("_friendListButton");
  Touch("一括いいね");
  WaitUntil([this] { return PlayerOnServer().givenLikes.Count() > 0; });
  GoByFooter("_homeButton");
  EndAtHome("the likes");

  Touch("_missionButton");
  ReceiveAll();
  WaitFor("ウィークリー");
  GoByFooter("_homeButton");
  EndAtHome("the missions");

  OpenLevelBuildupOf("アオイ");
  Touch("_riderThumbnailController");
  Touch("決定");
  TouchStep(35);
  Raise("強化する");
  EXPECT_EQ(PlayerOnServer().riders[0]->level, 35u);
  GoByFooter("_homeButton");
  EndAtHome("the evening's level-ups");
}

}  // namespace
}  // namespace velden
