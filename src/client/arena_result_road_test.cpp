// What follows a battle of the arena: its pages, a new league, laps, the season pass, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "client/testing/arena_road.h"
#include "engine/platform/platform.h"
#include "frame/helpers/define.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "modes/arena/arena_tables.h"
#include "net/web_request_manager.h"
#include "quest/laps/screen_saver.h"
#include "quest/laps/tally.h"
#include "quest/quest_manager.h"
#include "quest/quest_nodes.h"
#include "sandbox/player/progress.h"
#include "sandbox/server_side.h"
#include "storage/local_record.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

// As the quest's detail in the arena does.
Task BeginBattle(String questId, bool isAuto) {
  constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
  Ptr<Component> owner = GlobalMenuController::Instance();
  co_await WebRequestManager::ParallelMasterLoad(owner, ArenaTables::Loads());
  Ptr<QuestManager> quest = QuestManager::KeepFor({"Battle", "BattleArenaResult", "BattleArena"});
  auto start = QuestRequest::StartBattle(Arena, questId, /*isRetry=*/false, isAuto);
  co_await WebRequestManager::OrderExecute(owner, {start}).IgnoringResult();
  quest->QuestCategory = Arena;
  quest->QuestId = questId;
  quest->IsAutoRestartMode = isAuto;
  quest->QuestListTabType = EnumQuestListTabType::BATTLE_ARENA;
  quest->QuestNodeId = "first_wind";
  if (isAuto) StartTally(*quest);
  ExSceneManager::LoadScene(owner, "Battle", FadeInOut::FADE_TIME::SUPER_SHORT);
}

class ArenaResultRoad : public ArenaRoad {
 protected:
  void ComeHome(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(PlayerWithAllModes);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    SaveLocal(AutoQuestRestartCheckLocalData{.IsHelpChecked = true});
  }
  void Fight(const char* questId, bool isAuto = false) {
    GlobalMenuController::Instance()->StartTask(BeginBattle(questId, isAuto));
    FightBattle();
  }
  static void EndTournament() { QuestManager::Current()->CurrentNode()->NodeInfo->EndDate = 1; }
  std::uint32_t PlaysLeft() {
    sandbox::ServerSide side;
    constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
    return sandbox::PlaysOf(OnServer(), Arena, *QuestFamily::Of(Arena).GetNode(Node)).left;
  }
  String Scene() const { return app->stage.world.activeScene().name; }
  SandboxPlayer& OnServer() { return app->server.game.player; }
};

TEST_F(ArenaResultRoad, AWinGoesThroughAllPagesAndOpensTheNextLeague) {
  ComeHome([](SandboxPlayer& player) { Win(player, {"arena_beginner_2", "arena_beginner_3"}, 2000); });
  std::uint32_t plays = PlaysLeft();
  Fight("arena_beginner_1");
  WaitForScene("BattleArenaResult");
  WaitFor("_okButton");
  Look("arena_result_missions");
  EXPECT_THAT(Texts(), IsSupersetOf({"ぷるりの広場", "5ターン以内にクリアする"}));

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("スコア報酬獲得！"); });
  app->stage.Wait(1);
  Look("arena_result_score_reward");
  for (int card = 0; card < 3; ++card) {
    app->stage.Tap(Cover);
    app->stage.Wait(1);
  }
  WaitUntil([&] { return app->stage.IsShown("リーグ昇格！"); });
  app->stage.Wait(2);
  Look("arena_result_league");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級リーグ");
  Touch(Cover);
  WaitFor("_okButton");
  Look("arena_result_score");
  const sandbox::ArenaRun& run = *OnServer().arenas[0];
  EXPECT_EQ(TextOf("_totalScore/_scoreText"), ToText(sandbox::TotalIn(run, sandbox::League::BEGINNER)));
  EXPECT_FALSE(app->stage.IsShown("_highScoreBlock") || app->stage.IsShown("_rankingClassRoot"));

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("PASS LEVEL UP!"); });
  app->stage.Wait(2);
  Look("arena_result_pass_level");
  Touch(Cover);
  WaitFor("_okButton");
  Look("arena_result_pass");
  EXPECT_EQ(TextOf("_getAllExpText"), Format("+{0}", run.passExp));
  EXPECT_EQ(TextOf("_progress/_levelText"), "2");

  PageThrough();
  Look("arena_result_rewards");
  EXPECT_EQ(PlaysLeft(), plays - 1);
  EXPECT_EQ(TextOf("_afterStamina"), ToText(plays - 2));
  Touch("_arenaButton");
  WaitForScene("BattleArena");
  Touch("閉じる");
  WaitFor("Quest0");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_EQ(TextOf("_seasonLevelText"), "2");
  EXPECT_FALSE(OnServer().run);
}

// Three levels at once, one with five rewards; a rank that has risen; a card whose egg is shown.
TEST_F(ArenaResultRoad, ARankedLeagueShowsThePlaceAndTheBestScoreSoFar) {
  ComeHome([](SandboxPlayer& player) {
    Win(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 2000);
    Win(player, {"arena_middle_1"}, 100);
    Win(player, {"arena_middle_2"}, 19'000);
    sandbox::EnterRun(player, sandbox::TournamentOf(Node)).passExp = 3590;
    sandbox::EnterRun(player, sandbox::TournamentOf(Node)).hasPremiumPass = true;
  });
  Fight("arena_middle_1");
  WaitForScene("BattleArenaResult");
  WaitFor("_okButton");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("スコア報酬獲得！"); });
  WaitUntil([&] {
    if (IsTouchable(Cover)) app->stage.Tap(Cover);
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
  PageThrough();
}

TEST_F(ArenaResultRoad, WhatFailsLeavesAWayOnAndNothingIsPlayedTwice) {
  ComeHome();
  BreakCall("season_pass/info");
  Fight("arena_beginner_1");
  Touch("OK");
  PageThrough();
  std::uint32_t plays = PlaysLeft();

  BreakCall("quest/battle/start");
  Touch("_restartButton");
  Touch("OK");
  app->stage.Wait(1);
  EXPECT_EQ(Scene(), "BattleArenaResult");
  EXPECT_EQ(PlaysLeft(), plays);
  MendCall("quest/battle/start");
  MendCall("season_pass/info");
  Touch("_restartButton");
  WaitForScene("Battle");
  EXPECT_EQ(CallsOf("api/quest/battle/result_end"), 1);
  EXPECT_EQ(PlaysLeft(), plays - 1);

  FightBattle();
  BreakCall("quest/battle/result_end");
  PageThrough();
  Touch("_arenaButton");
  Touch("OK");
  WaitForScene("BattleArena");
}

TEST_F(ArenaResultRoad, WithoutPlaysMoreAreOfferedAndAfterTheEndTheArenaComesBack) {
  ComeHome([](SandboxPlayer& player) {
    auto node = QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST).GetNode(Node);
    sandbox::TakePlays(player, EnumQuestCategory::BATTLE_ARENA_QUEST, *node, 4);
  });
  Fight("arena_beginner_1");
  PageThrough();
  EXPECT_EQ(TextOf("_afterStamina"), "-1");
  Touch("_restartButton");
  WaitUntil([&] { return app->stage.IsShown("闘技大会挑戦回数不足"); });
  Touch("いいえ");
  app->stage.Wait(0.5);

  EndTournament();
  Touch("_restartButton");
  WaitUntil([&] { return app->stage.IsShown("OK"); });
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  Touch("OK");
  WaitForScene("BattleArena");
  EXPECT_EQ(CallsOf("api/quest/battle/start"), 1);
}

TEST_F(ArenaResultRoad, ThreeLapsTakeThreePlays) {
  ComeHome();
  std::uint32_t plays = PlaysLeft();
  VeldenManager::state->AutoLapNumLimit = 3;
  Fight("arena_beginner_1", /*isAuto=*/true);
  WaitUntil([&] { return app->stage.IsShown("Auto周回 獲得報酬"); }, 600);
  Look("arena_laps_summary");
  EXPECT_EQ(PlaysLeft(), plays - 3);
  Touch("AutoRewardModal/_buttonClose");
  PageThrough();
  EXPECT_FALSE(ScreenSaverModalController::Kept());
  EXPECT_EQ(CallsOf("api/quest/battle/start"), 3);
}

TEST_F(ArenaResultRoad, LapsEndWithTheTournament) {
  ComeHome();
  VeldenManager::state->AutoLapNumLimit = Common::Define::AUTO_LAP_UNLIMITED;
  Fight("arena_beginner_1", /*isAuto=*/true);
  WaitForScene("BattleArenaResult");
  EndTournament();
  WaitUntil([&] { return app->stage.IsShown("Auto周回 獲得報酬"); }, 600);
  Touch("OK");  // why they have ended
  Touch("AutoRewardModal/_buttonClose");
  WaitFor("_arenaButton");
  EXPECT_FALSE(ScreenSaverModalController::Kept() || Platform::Current().neverSleeps);
  EXPECT_FALSE(IsTouchable("_restartButton"));
  EXPECT_EQ(CallsOf("api/quest/battle/start"), 1);
}

TEST_F(ArenaResultRoad, KilledAtTheResultItComesBackAndPaysOnce) {
  ComeHome();
  Fight("arena_beginner_1");
  WaitForScene("BattleArenaResult");
  std::uint32_t exp = OnServer().exp, passExp = OnServer().arenas[0]->passExp;
  Start();
  Touch("画面をタッチしてスタート");
  Touch("はい");
  WaitForScene("BattleArenaResult");
  PageThrough();
  Touch("_arenaButton");
  WaitForScene("BattleArena");
  EXPECT_EQ(OnServer().exp, exp);
  EXPECT_EQ(OnServer().arenas[0]->passExp, passExp);
  EXPECT_FALSE(OnServer().run);
}

}  // namespace
}  // namespace velden
