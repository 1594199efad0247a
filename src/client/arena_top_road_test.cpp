// The way into the arena: its leagues and doors, what fails there, and the end of a tournament.
#include <gmock/gmock.h>

#include "api/quest/arena_battle.h"
#include "client/testing/road.h"
#include "frame/state/velden_manager.h"
#include "modes/arena/season_pass_info.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class ArenaTopRoad : public Road {
 protected:
  static constexpr auto Node = "first_wind";

  void Enter(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(PlayerWithAllModes);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    Open();
  }
  void Open() {
    Touch("_presentButton");
    WaitFor("_backButton");
    if (!IsTouchable("_closeButton")) Touch("_humburgerButton");
    Touch("_battleArenaButton");
    WaitForScene("BattleArena");
  }
  // His best score in these quests.
  static void Win(SandboxPlayer& player, std::initializer_list<const char*> quests, std::uint32_t score) {
    auto& run = sandbox::EnterRun(player, sandbox::TournamentOf(Node));
    for (auto* quest : quests) run.bests.Add(New<sandbox::ArenaBest>(quest, New<CommonBattleArenaScoreInfo>(score)));
  }
  static void WinBeginners(SandboxPlayer& player) {
    Win(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000);
    Win(player, {"arena_middle_1"}, 12000);
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(ArenaTopRoad, TheHighestOpenLeagueComesFirstAndTheNextIsLocked) {
  Enter(WinBeginners);
  Touch("閉じる");  // the page that explains the arena, once
  WaitFor("Quest0");
  Look("arena_top_middle");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_EQ(TextOf("_highScoreText"), "12000");
  EXPECT_THAT(TextOf("_leagueRankText").str(), HasSubstr("上位"));
  EXPECT_THAT(Texts(), IsSupersetOf({"岩人形の門", "中級クエスト"}));
  EXPECT_FALSE(IsTouchable("Tab2"));

  Touch("Tab0");
  WaitFor("Quest2");
  Look("arena_top_beginner");
  EXPECT_EQ(TextOf("_highScoreText"), "24000");
  EXPECT_FALSE(app->stage.IsShown("_leagueRankText")) << "this league isn't ranked";
  EXPECT_EQ(TextOf("_seasonLevelText"), "1");

  Touch("Quest0");
  Touch("閉じる");
  EXPECT_EQ(CallsOf("api/quest/battle_arena/ranking/score"), 1);
  for (const char* door : {"_rankingButton", "_scoreRewardButton"}) {
    Touch(door);
    Touch("閉じる");
    WaitFor("Quest0");
  }
  Touch("_plusButton");
  Touch("閉じる");
  WaitFor("Quest0");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitForScene("PresentBox");
}

TEST_F(ArenaTopRoad, WhatFailsLeavesAWayOn) {
  StartAs(PlayerWithAllModes);
  app->server.game.Change(WinBeginners);
  ArriveAtHome();
  BreakCall("quest/battle_arena/ranking/header");
  Open();
  Touch("OK");
  Touch("閉じる");
  WaitFor("Quest0");
  Look("arena_top_without_standings");
  EXPECT_EQ(TextOf("_leagueNameText"), "初級の成績");
  EXPECT_FALSE(IsTouchable("Tab1"));

  BreakCall("quest/battle_arena/ranking/score");
  Touch("Quest0");
  Touch("OK");
  WaitFor("Quest0");
  EXPECT_THAT(Texts(), Not(Contains("ただいま準備中です。")));
}

TEST_F(ArenaTopRoad, ATournamentThatEndsMeanwhileTakesNoMoreBattlesAndShowsItsResults) {
  Enter();
  Touch("閉じる");
  WaitFor("Quest0");
  app->stage.world.startedAt += std::int64_t{7} * 24 * 60 * 60 * 1000;
  Touch("Quest0");
  WaitUntil([&] { return app->stage.IsShown("OK"); });
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  Touch("OK");
  EXPECT_EQ(CallsOf("api/quest/battle_arena/ranking/score"), 0);

  StartDaysLater(0);
  ArriveAtHome();
  Open();
  for (const char* result : {"the final standings", "the best hundred"}) {
    SCOPED_TRACE(result);
    WaitUntil([&] { return app->stage.IsShown("ただいま準備中です。") && IsTouchable("閉じる"); });
    Touch("閉じる");
    app->stage.Wait(0.5);
  }
  WaitFor("_rankingButton");
  Look("arena_top_ended");
  EXPECT_THAT(TextOf("_timeLimitText").str(), HasSubstr("結果確認期間"));
  EXPECT_FALSE(IsTouchable("_plusButton") || IsTouchable("Quest0"));
}

}  // namespace
}  // namespace velden
