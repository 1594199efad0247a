// What follows a battle of the arena: its pages, a new league, laps, the season pass, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include "api/quest/arena_battle.h"
#include "api/quest/quest_list.h"
#include "client/testing/arena_road.h"
#include "client/testing/belongings.h"
#include "engine/platform/platform.h"
#include "frame/popups/popup.h"
#include "quest/detail/quest_detail.h"
#include "quest/laps/lap_overlay.h"
#include "sandbox/player/progress.h"
#include "sandbox/server_side.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "storage/local_record.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

class ArenaResultRoad : public ArenaRoad {
 protected:
  void EnterLeagues(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartInArena(change);
    CloseExplanation();
    SaveLocal(LapHelpMark{.IsHelpChecked = true});
  }
  // Fights the first quest of the highest open league. Its missions are shown the first time.
  void Fight(bool isAuto = false) {
    StartFight(isAuto);
    FightBattle();
  }
  void StartFight(bool isAuto = false) {
    Touch("Quest0");
    Touch("閉じる");
    WaitFor("出撃準備");
    WaitUntil([&] { return app->stage.Get<QuestDetailScreen>("BattleArenaDetail").IsReady(); });
    app->stage.Wait(0.3);
    Touch(isAuto ? "Auto周回" : "_staminaStartButton");
    if (isAuto) Touch("_decideButton");
    app->stage.Wait(0.3);
    if (Popup::IsAnyOpen()) Touch("はい");  // the party is weak
  }
  void CloseScoreRewards() {
    constexpr auto Page = "スコア報酬獲得！";
    WaitUntil([&] { return app->stage.IsShown(Page); });
    app->stage.Wait(3);
    EXPECT_TRUE(app->stage.IsShown(Page)) << "until a tap";
    WaitUntil([&] {
      for (const char* cover : {SkipButton, "_btnSkip"})
        if (app->stage.IsShown(Page) && IsTouchable(cover)) app->stage.Tap(cover);
      return !app->stage.IsShown(Page);
    });
  }
  static void EndTournament() { QuestManager::Current()->CurrentNode()->NodeInfo->EndDate = 1; }
  static constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
  static void TakePlays(SandboxPlayer& player, std::uint32_t plays) {
    sandbox::TakePlays(player, Arena, *QuestFamily::Of(Arena).GetNode(TournamentNode), plays);
  }
  std::uint32_t PlaysLeft() {
    sandbox::ServerSide side;
    return sandbox::PlaysOf(PlayerOnServer(), Arena, *QuestFamily::Of(Arena).GetNode(TournamentNode)).remaining;
  }
  String SceneName() const { return app->stage.world.activeScene().name; }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(ArenaResultRoad, AWinGoesThroughAllPagesAndOpensTheNextLeague) {
  EnterLeagues([](SandboxPlayer& player) { AddBestScores(player, {"arena_beginner_2", "arena_beginner_3"}, 2000); });
  std::uint32_t plays = PlaysLeft();
  Fight();
  WaitForScene("BattleArenaResult");
  WaitFor("_okButton");
  Look("arena_result_missions");
  EXPECT_THAT(Texts(), IsSupersetOf({"ぷるりの広場", "5ターン以内にクリアする"}));

  app->stage.PressBack();  // first works like OK, then like a tap
  WaitUntil([&] { return app->stage.IsShown("スコア報酬獲得！"); });
  app->stage.Wait(1);
  Look("arena_result_score_reward");
  for (int card = 0; card < 3; ++card) {
    app->stage.PressBack();
    app->stage.Wait(1);
  }
  WaitUntil([&] { return app->stage.IsShown("リーグ昇格！"); });
  app->stage.Wait(2);
  Look("arena_result_league");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級リーグ");
  Touch(SkipButton);
  WaitFor("_okButton");
  Look("arena_result_score");
  const sandbox::ArenaRun& run = *PlayerOnServer().arenas[0];
  EXPECT_EQ(TextOf("_totalScore/_scoreText"), ToText(sandbox::TotalScoreIn(run, sandbox::League::BEGINNER)));
  for (const char* none : {"_highScoreBlock", "_rankingClassRoot", "_tooLateNote"})
    EXPECT_FALSE(app->stage.IsShown(none)) << none;

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("PASS LEVEL UP!"); });
  app->stage.Wait(2);
  Look("arena_result_pass_level");
  Touch(SkipButton);
  WaitFor("_okButton");
  Look("arena_result_pass");
  EXPECT_EQ(TextOf("_getAllExpText"), Format("+{0}", run.passExp));
  EXPECT_EQ(TextOf("_progress/_levelText"), "2");
  for (const char* button : {"_buyPremiumButton", "_buyButton", "_confirmButton", "閉じる"}) Touch(button);
  WaitUntil([&] { return !app->stage.IsShown("_offer"); });
  EXPECT_TRUE(PlayerOnServer().arenas[0]->hasPremiumPass);

  PageThroughResult();
  Look("arena_result_rewards");
  EXPECT_EQ(PlaysLeft(), plays - 1);
  EXPECT_EQ(TextOf("_afterStamina"), ToText(plays - 2));
  Touch("_autoQuestRestartToggle");
  WaitFor("_decideButton");
  Look("arena_result_laps");
  EXPECT_EQ(TextOf("_maxCountText"), ToText(plays - 1));
  Touch("キャンセル");
  WaitFor("_arenaButton");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
  app->stage.PressBack();
  WaitForScene("BattleArena");
  WaitFor("Quest0");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_EQ(TextOf("_seasonLevelText"), "2");
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

// With three levels at once, one with five rewards, a rank that has risen, and a card whose egg is shown.
TEST_F(ArenaResultRoad, ARankedLeagueShowsThePlaceAndTheBestScoreSoFar) {
  EnterLeagues([](SandboxPlayer& player) {
    AddBestScores(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 2000);
    AddBestScores(player, {"arena_middle_1"}, 100);
    AddBestScores(player, {"arena_middle_2"}, 19'000);
    sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode)).passExp = 3590;
    sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode)).hasPremiumPass = true;
  });
  Fight();
  WaitForScene("BattleArenaResult");
  WaitFor("_okButton");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("スコア報酬獲得！"); });
  WaitUntil([&] {
    if (IsTouchable(SkipButton)) app->stage.Tap(SkipButton);
    if (IsTouchable("_btnSkip")) app->stage.Tap("_btnSkip");
    return IsTouchable("_okButton");
  });
  Look("arena_result_ranked");
  EXPECT_EQ(TextOf("_highScore/_scoreText/value"), "100");
  EXPECT_TRUE(app->stage.IsShown("_rankUpStamp") && app->stage.IsShown("_highScoreStamp"));
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("PASS LEVEL UP!"); });
  app->stage.Wait(2);
  Look("arena_result_pass_level_premium");
  EXPECT_TRUE(app->stage.IsShown("プレミアムパス"));
  Touch("_okButton");  // there are two more levels
  WaitUntil([&] { return !app->stage.IsShown("_seasonPassPage"); });
  EXPECT_FALSE(app->stage.IsShown("PASS LEVEL UP!"));
  PageThroughResult();
}

TEST_F(ArenaResultRoad, WhatFailsLeavesAWayOnAndNothingIsPlayedTwice) {
  EnterLeagues();
  BreakCall("season_pass/info");
  Fight();
  Touch("OK");
  PageThroughResult();
  std::uint32_t plays = PlaysLeft();

  BreakCall("quest/battle/start");
  Touch("_restartButton");
  Touch("OK");
  app->stage.Wait(1);
  EXPECT_EQ(SceneName(), "BattleArenaResult");
  EXPECT_EQ(PlaysLeft(), plays);
  MendCall("quest/battle/start");
  MendCall("season_pass/info");
  Touch("_restartButton");
  WaitForScene("Battle");
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 1);
  EXPECT_EQ(PlaysLeft(), plays - 1);

  FightBattle();
  WaitForScene("BattleArenaResult");
  QuestManager::Current()->BattleArenaResultData->SeasonPassInfo = nullptr;  // as in a tournament without a pass
  BreakCall("quest/battle/result_end");
  PageThroughResult();
  Touch("_arenaButton");
  Touch("OK");
  WaitForScene("BattleArena");
}

TEST_F(ArenaResultRoad, UnheardCallsAreSentAgainOnTheWayBack) {
  EnterLeagues();
  LeaveUnanswered("quest/battle/end");
  Fight();
  LeaveUnanswered("season_pass/info");
  RetryLater("quest/battle/end");
  RetryLater("season_pass/info");
  PageThroughResult();
  LeaveUnanswered("quest/battle/result_end");
  Touch("_arenaButton");
  RetryLater("quest/battle/result_end");
  WaitForScene("BattleArena");
  WaitFor("Quest0");
  EXPECT_FALSE(PlayerOnServer().run);
}

TEST_F(ArenaResultRoad, WithoutPlaysMoreAreOfferedAndAfterTheEndTheArenaComesBack) {
  EnterLeagues([](SandboxPlayer& player) {
    TakePlays(player, 4);
    sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode)).passExp = 20'400;  // the last level
  });
  Fight();
  WaitForScene("BattleArenaResult");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("_statusPage"); });
  Touch("_okButton");  // this may skip other things, but not what the score has brought
  CloseScoreRewards();
  WaitFor("_okButton");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("_seasonPassPage"); });
  app->stage.Wait(1);
  Look("arena_result_pass_complete");
  EXPECT_EQ(TextOf("_getAllExpText"), "+0");
  EXPECT_EQ(TextOf("_nextExpText/value"), "0");
  PageThroughResult();
  EXPECT_EQ(TextOf("_afterStamina"), "不足 1");
  Touch("_restartButton");
  WaitUntil([&] { return app->stage.IsShown("闘技大会挑戦回数不足"); });
  Touch("いいえ");
  app->stage.Wait(0.5);
  for (const char* target : {"_restartButton", "はい", "_orbUseButton", "_useButton", "OK", "閉じる"}) Touch(target);
  WaitFor("_restartButton");
  EXPECT_EQ(TextOf("_afterStamina"), "0");

  EndTournament();
  Touch("_restartButton");
  WaitUntil([&] { return app->stage.IsShown("OK"); });
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  Touch("OK");
  WaitForScene("BattleArena");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(ArenaResultRoad, ThreeLapsTakeThreePlays) {
  EnterLeagues([](SandboxPlayer& player) { TakePlays(player, 2); });
  Fight(/*isAuto=*/true);
  WaitUntil([&] { return app->stage.IsShown("Auto周回 獲得報酬"); }, 600);
  app->stage.Wait(1);
  Look("arena_laps_summary");
  EXPECT_FALSE(Popup::IsAnyOpen()) << "they were to end here";
  EXPECT_EQ(PlaysLeft(), 0u);
  Touch("AutoRewardModal/_buttonClose");
  PageThroughResult();
  EXPECT_FALSE(LapOverlay::Current());
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 3);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(ArenaResultRoad, ANewLeagueEndsTheLapsAndIsTold) {
  EnterLeagues([](SandboxPlayer& player) { AddBestScores(player, {"arena_beginner_2", "arena_beginner_3"}, 2000); });
  Fight(/*isAuto=*/true);
  WaitUntil([&] { return app->stage.IsShown("Auto周回 獲得報酬"); }, 600);
  Touch("AutoRewardModal/_buttonClose");
  WaitFor("_okButton");
  Touch("_okButton");
  CloseScoreRewards();
  WaitUntil([&] { return app->stage.IsShown("リーグ昇格！"); });
  PageThroughResult();
  EXPECT_FALSE(LapOverlay::Current());
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(ArenaResultRoad, LapsEndWithTheTournament) {
  EnterLeagues();
  Fight(/*isAuto=*/true);
  WaitForScene("BattleArenaResult");
  EndTournament();
  WaitUntil([&] { return app->stage.IsShown("Auto周回 獲得報酬"); }, 600);
  WaitUntil([this] { return app->stage.IsShown("開催期間が終了したため、\nAuto周回を停止しました。"); });
  Touch("OK");
  Touch("AutoRewardModal/_buttonClose");
  WaitFor("_arenaButton");
  EXPECT_FALSE(LapOverlay::Current() || Platform::Current().stayAwakeCount);
  EXPECT_FALSE(IsTouchable("_restartButton"));
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(ArenaResultRoad, KilledAtTheResultItComesBackAndPaysOnce) {
  EnterLeagues([](SandboxPlayer& player) { AddBestScores(player, {"arena_beginner_2", "arena_beginner_3"}, 2000); });
  Fight();
  WaitForScene("BattleArenaResult");
  std::uint32_t exp = PlayerOnServer().exp, passExp = PlayerOnServer().arenas[0]->passExp;
  Start();
  Touch("画面をタッチしてスタート");
  Touch("はい");
  WaitForScene("BattleArenaResult");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("_statusPage"); });
  Touch("_okButton");
  CloseScoreRewards();
  WaitUntil([&] { return app->stage.IsShown("リーグ昇格！"); });
  app->stage.Wait(3);
  EXPECT_TRUE(app->stage.IsShown("リーグ昇格！")) << "until a tap";
  PageThroughResult();
  Touch("_arenaButton");
  WaitForScene("BattleArena");
  EXPECT_EQ(PlayerOnServer().exp, exp);
  EXPECT_EQ(PlayerOnServer().arenas[0]->passExp, passExp);
  EXPECT_FALSE(PlayerOnServer().run);
}

// Another tournament is open by then, and this one's scores no longer count.
TEST_F(ArenaResultRoad, ABattleLeftOpenPastItsTournamentCanStillBeEnded) {
  EnterLeagues();
  StartFight();
  WaitForScene("Battle");
  app->stage.Wait(1);
  StartDaysLater(15);
  Touch("画面をタッチしてスタート");
  Touch("はい");
  FightBattle();
  WaitForScene("BattleArenaResult");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("_statusPage") && !IsTouchable(SkipButton); });
  Look("arena_result_too_late");
  EXPECT_EQ(TextOf("_totalScore/_scoreText"), "0");
  EXPECT_TRUE(app->stage.IsShown("_tooLateNote"));
  Touch("_okButton");
  WaitUntil([&] { return !app->stage.IsShown("_statusPage"); });
  EXPECT_FALSE(app->stage.IsShown("_seasonPassPage"));
  PageThroughResult();
  EXPECT_FALSE(IsTouchable("_restartButton"));
  Touch("_arenaButton");
  WaitForScene("BattleArena");
  EXPECT_FALSE(PlayerOnServer().run);
}

}  // namespace
}  // namespace velden
