// The way into the arena: its leagues and doors, what fails there, and the end of a tournament.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "client/testing/arena_road.h"
#include "master/arena/arena_quests.h"
#include "master/testing/fill_table.h"
#include "sandbox/player/deeds.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

using ArenaTopRoad = ArenaRoad;

TEST_F(ArenaTopRoad, TheHighestOpenLeagueComesFirstAndTheNextIsLocked) {
  StartInArena(AddBeginnerScores);
  Touch("閉じる");  // the page that explains the arena is shown once
  WaitFor("Quest0");
  Look("arena_top_middle");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_EQ(TextOf("_highScoreText"), "12000");
  EXPECT_THAT(TextOf("_leagueRankText").str(), HasSubstr("上位"));
  EXPECT_THAT(Texts(), IsSupersetOf({"岩人形の門", "中級クエスト"}));
  EXPECT_FALSE(IsTouchable("Tab2"));
  Touch("_lockButtons2");
  WaitFor("OK");
  Look("arena_league_locked");
  EXPECT_THAT(Texts(), Contains(HasSubstr("中級のクエストをすべてクリアすると")));
  Touch("OK");

  Touch("Tab0");
  WaitFor("Quest2");
  Look("arena_top_beginner");
  EXPECT_EQ(TextOf("_highScoreText"), "24000");
  EXPECT_FALSE(app->stage.IsShown("_leagueRankText")) << "this league isn't ranked";
  EXPECT_EQ(TextOf("_seasonLevelText"), "1");

  Touch("Quest0");
  Touch("閉じる");  // its missions are shown once
  Touch("_detailBackButton");
  EXPECT_EQ(CountCalls("api/quest/battle_arena/ranking/score"), 1);
  Touch("_plusButton");
  Touch("閉じる");
  WaitFor("Quest0");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitForScene("PresentBox");
}

TEST_F(ArenaTopRoad, WhatFailsLeavesAWayOn) {
  StartAs(SeasonedPlayer);
  app->server.game.Change(AddBeginnerScores);
  ArriveAtHome();
  BreakCall("quest/battle_arena/ranking/header");
  BreakCall("season_pass/info");
  OpenArena();
  Touch("OK");
  WaitUntil([&] { return CountCalls("api/season_pass/info") == 1; });
  app->stage.Wait(0.5);
  Touch("OK");
  Touch("閉じる");
  WaitFor("Quest0");
  Look("arena_top_without_standings");
  EXPECT_EQ(TextOf("_leagueNameText"), "初級の成績");
  EXPECT_FALSE(IsTouchable("Tab1"));
  EXPECT_FALSE(app->stage.IsShown("_seasonPassButton"));
  Touch("_lockButtons1");
  WaitFor("OK");
  Look("arena_league_unknown");
  EXPECT_THAT(Texts(), Contains(HasSubstr("成績を取得できなかったため"))) << "he has cleared all that opens it";
  Touch("OK");

  BreakCall("quest/battle_arena/ranking/score");
  Touch("Quest0");
  Touch("OK");
  WaitFor("Quest0");
  EXPECT_THAT(Texts(), Not(Contains("ただいま準備中です。")));
}

TEST_F(ArenaTopRoad, ATournamentMayHaveNoSeasonPassAndBeLocked) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  SetRowText(MasterQuestBattleArenaNode::Instance().Get(TournamentNode)->SeasonPass, "なし");
  BattleArenaCommon::FindTournament(TournamentNode)->CommonQuestInfos[0]->IsLocked = true;
  OpenArena();
  Touch("閉じる");
  WaitFor("Quest1");
  Look("arena_top_locked");
  EXPECT_EQ(CountCalls("api/season_pass/info"), 0);
  EXPECT_FALSE(app->stage.IsShown("_seasonPassButton"));
  EXPECT_FALSE(IsTouchable("_plusButton") || IsTouchable("Quest0"));
}

TEST_F(ArenaTopRoad, BetweenTwoTournamentsThePlayerIsLedHome) {
  StartInArena();
  CloseExplanation();
  CommonQuestNode& node = *BattleArenaCommon::FindTournament(TournamentNode)->NodeInfo;
  node.EndDate = node.ResultsEndDate = 1;
  BreakCall("quest/list");
  int lists = CountCalls("api/quest/list");
  Touch("Quest0");
  Touch("OK");
  WaitUntil([&] { return CountCalls("api/quest/list") > lists; });
  app->stage.Wait(0.5);
  Touch("OK");
  WaitUntil([&] { return app->stage.world.activeScene().name == "BattleArena" && IsTouchable("OK"); });
  Look("arena_closed");
  EXPECT_THAT(Texts(), Contains(HasSubstr("闘技大会が開催されていません")));
  Touch("OK");
  WaitForScene("Home");
}

TEST_F(ArenaTopRoad, ATournamentIsNewUntilThePlayerHasBeenThere) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_TRUE(BattleArenaCommon::FindTournament(TournamentNode)->HasNewQuest());
  OpenArena();
  CloseExplanation();
  EXPECT_TRUE(app->stage.IsShown("_missionButton"));
  EXPECT_FALSE(BattleArenaCommon::FindTournament(TournamentNode)->HasNewQuest());
}

TEST_F(ArenaTopRoad, ItsMissionsCountWhatWaitsOnTheirOwnPage) {
  constexpr auto Badge = "_missionBadgeCtrl/_bgObject";
  StartInArena();
  CloseExplanation();
  EXPECT_GT(VeldenManager::WaitingTermMissionRewards(), 0u);
  EXPECT_FALSE(app->stage.IsShown(Badge)) << "they wait on other pages";
  app->server.game.Change([](auto& player) { sandbox::NoteDeed(player, sandbox::Deed::BATTLE_ARENA_PLAY, 10); });
  StartDaysLater(0);
  ArriveAtHome();
  OpenArena();
  WaitFor(Badge);
  EXPECT_EQ(TextOf(Badge), "1");
}

TEST_F(ArenaTopRoad, TheNextTournamentLeadsToItsGachaAndToTheMissions) {
  StartAs(SeasonedPlayer);
  StartDaysLater(15);
  ArriveAtHome();
  OpenArena();
  CloseExplanation();
  Look("arena_top_next_month");
  EXPECT_EQ(TextOf("_titleText"), "熾火の輪の大会");
  for (auto [door, scene] : {std::pair("_gachaButton", "Gacha"), std::pair("_missionButton", "GameMission")}) {
    Touch(door);
    WaitForScene(scene);
    WaitFor("戻る");
    Settle();
    if (door == std::string_view("_missionButton")) EXPECT_TRUE(app->stage.IsShown("闘技大会で10回戦う"));
    Touch("戻る");
    WaitForScene("BattleArena");
    WaitFor("Quest0");
  }
}

TEST_F(ArenaTopRoad, AFirstVisitAfterTheEndIsToldOfTheNextTournamentAndOfNoResultsOfHis) {
  StartAs(SeasonedPlayer);
  StartDaysLater(7);
  ArriveAtHome();
  OpenArena();
  WaitFor("_rankingButton");
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("閉じる")) << "nothing is explained that he can't try";
  Look("arena_top_after_the_end");
  EXPECT_THAT(TextOf("_nextStartText").str(), HasSubstr("次の闘技大会：10/1 "));
}

TEST_F(ArenaTopRoad, ATournamentThatEndsMeanwhileTakesNoMoreBattlesAndShowsItsResults) {
  StartInArena(
      [](auto& player) { AddBestScores(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000); });
  CloseExplanation();
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_EQ(TextOf("_leagueRankText"), "--------") << "without a score there is no rank";
  app->stage.world.startedAt += std::int64_t{7} * 24 * 60 * 60 * 1000;
  Touch("Quest0");
  WaitUntil([&] { return app->stage.IsShown("OK"); });
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  Touch("OK");
  EXPECT_EQ(CountCalls("api/quest/battle_arena/ranking/score"), 0);

  StartDaysLater(0);
  ArriveAtHome();
  OpenArena();
  WaitFor("BattleArenaFinal");
  Touch("閉じる");
  WaitFor("BattleArenaTopRankingModal");
  EXPECT_TRUE(app->stage.IsShown("BattleArenaTop/Arena")) << "the window doesn't stand on black";
  Touch("閉じる");
  WaitFor("_rankingButton");
  EXPECT_FALSE(app->stage.IsShown("_hiddenNews")) << "he has seen all results";
  Look("arena_top_ended");
  Touch("_lockButtons2");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains("開催期間が終了しているため、\nクエストに挑戦できません。"));
  Touch("OK");
  EXPECT_THAT(TextOf("_timeLimitText").str(), HasSubstr("結果確認期間"));
  EXPECT_FALSE(IsTouchable("_plusButton") || IsTouchable("Quest0"));
}

}  // namespace
}  // namespace velden
