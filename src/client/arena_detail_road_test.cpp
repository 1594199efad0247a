// A quest of the arena, from its league's list into the battle, and all that can stop its start.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "client/testing/arena_road.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "modes/arena/detail/arena_opening_show.h"
#include "quest/detail/quest_detail.h"
#include "sandbox/player/progress.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

class ArenaDetailRoad : public ArenaRoad {
 protected:
  static constexpr auto Start = "_staminaStartButton", TitlePrompt = "画面をタッチしてスタート";

  void EnterLeagues(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartInArena(change);
    CloseExplanation();
  }
  static void AddAllScoresButTheLast(SandboxPlayer& player) {
    auto& run = sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode));
    for (auto* quest : {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3", "arena_middle_1", "arena_middle_2",
                        "arena_middle_3"}) {
      auto best = New<CommonBattleArenaScoreInfo>(8000u);
      best->ScoreDetailListArray = Array<Ref<CommonBattleArenaScoreDetail>>::OfLength(4);
      const CommonBattleArenaScoreDetail lines[] = {{4, 1200}, {12345, 5000}, {999, 0, true}, {3, 3500}};
      for (int i = 0; i < 4; ++i) best->ScoreDetailListArray[i] = New<CommonBattleArenaScoreDetail>(lines[i]);
      run.bests.Add(New<sandbox::ArenaBest>(quest, best));
    }
  }
  // Opens a quest's detail, and closes the missions that it shows the first time.
  void OpenQuest(const char* banner, bool isFirstLook = true) {
    Touch(banner);
    if (isFirstLook) {
      WaitFor("閉じる");
      EXPECT_THAT(Texts(), Contains("闘技ミッション"));
      Touch("閉じる");
    }
    WaitForDetail();
  }
  void WaitForDetail() {
    WaitFor("出撃準備");
    WaitUntil([&] { return app->stage.Get<QuestDetailScreen>("BattleArenaDetail").IsReady(); });
    app->stage.Wait(0.3);
  }
  void EditParty() {
    Touch("_partyEditButton");
    WaitForScene("Party");
    WaitFor("_backButton");
    app->stage.Wait(0.5);
    app->stage.PressBack();
    WaitForScene("BattleArena");
  }
  static CommonQuestNode& ArenaNode() { return *BattleArenaCommon::FindTournament(TournamentNode)->NodeInfo; }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(ArenaDetailRoad, TheDaysFirstBattleHasAnOpeningAlsoWhereItsStartFails) {
  EnterLeagues();
  Touch("Quest0");
  WaitFor("閉じる");
  Look("arena_missions_at_first");
  Touch("閉じる");
  WaitForDetail();
  EXPECT_EQ(TextOf("_scoreDetail/_scoreText/value"), "--------");
  EXPECT_EQ(TextOf("_staminaBeforeText"), "5");
  EXPECT_EQ(TextOf("_staminaAfterText"), "4");
  EXPECT_FALSE(IsTouchable("特別ルール"));
  Look("arena_detail");
  Touch("報酬");
  Look("arena_detail_rewards");
  EXPECT_THAT(Texts(), IsSupersetOf({"5ターン以内にクリアする", "クレル報酬", "ランダムドロップ報酬"}));

  BreakCall("quest/battle/start");
  Touch(Start);
  auto* opening = app->stage.world.FindOne<ArenaOpeningShow>();
  ASSERT_TRUE(opening);
  Film("arena_opening", [&] { return IsTouchable("OK"); });
  Touch("OK");
  WaitFor(Start);
  EXPECT_FALSE(app->stage.IsShown("BattleArena_open/_canvasGroup/Emblem"));
  EXPECT_FALSE(TouchCover::IsUp());

  MendCall("quest/battle/start");
  double before = app->stage.world.time;
  Touch(Start);
  WaitForScene("Battle");
  EXPECT_LT(app->stage.world.time - before, 2.5) << "the opening has been seen today";
  EXPECT_EQ(PlayerOnServer().run->questId, "arena_beginner_1");
  EXPECT_EQ(QuestManager::Current()->QuestListTabType, EnumQuestListTabType::BATTLE_ARENA);
}

TEST_F(ArenaDetailRoad, ABattleBeginsAlsoWhereItsOpeningFails) {
  EnterLeagues();
  OpenQuest("Quest0");
  Touch(Start);
  app->stage.Wait(1);
  app->stage.Find("BattleArena_open/SpriteTimeline").Destroy();
  WaitForScene("Battle");
  app->stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
}

TEST_F(ArenaDetailRoad, AWinLeadsBackToTheLeagueWithItsScore) {
  EnterLeagues();
  OpenQuest("Quest0");
  StartOpenedQuestWithoutAnswer();
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  Touch("_arenaButton");
  WaitForScene("BattleArena");
  WaitFor("Quest0");
  Look("arena_top_after_win");
  String score = ToText(PlayerOnServer().arenas[0]->bests[0]->score->TotalScore);
  EXPECT_EQ(TextOf("_highScoreText"), score);
  EXPECT_EQ(TextOf("Quest0/Face/Line/Score/_scoreText"), score);
  EXPECT_EQ(TextOf("_ticketCountCtrl/_textNum"), "4/5");

  OpenQuest("Quest0", /*isFirstLook=*/false);
  EXPECT_EQ(TextOf("_scoreDetail/_scoreText/value"), score);
  EXPECT_FALSE(app->stage.world.FindOne<ArenaOpeningShow>()) << "it has been seen today";
  StartOpenedQuest();
}

TEST_F(ArenaDetailRoad, AQuestShowsItsScoreAndRulesAndIsFoundAgainAfterThePartyWasEdited) {
  ShowBattles();
  EnterLeagues(AddAllScoresButTheLast);
  Look("arena_top_higher");
  EXPECT_THAT(Texts(), Contains("ひとつ前のクエストをクリアすると解放"));
  Touch("Tab1");
  OpenQuest("Quest1");
  EXPECT_EQ(TextOf("_scoreDetail/_scoreText/value"), "8000");
  app->stage.Drag("Notes", {0, 500});
  app->stage.Wait(1);
  Look("arena_detail_score");
  Touch("特別ルール");
  Look("arena_detail_rules");
  Touch("敵情報");
  Look("arena_detail_enemies");
  Touch("_detailBackButton");
  OpenQuest("Quest1", /*isFirstLook=*/false);  // with the party cards from the first time

  EditParty();
  WaitForDetail();
  EXPECT_EQ(TextOf("_heading/Names/_questNameText"), "炎の舞台");
  EXPECT_EQ(QuestManager::Current()->QuestId, "arena_middle_2");
  Touch("_detailBackButton");
  WaitFor("Quest1");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績");
  EXPECT_FALSE(QuestManager::Current());

  OpenQuest("Quest1", /*isFirstLook=*/false);
  auto quest = BattleArenaCommon::FindTournament(TournamentNode)->CommonQuestInfos[4];
  ASSERT_EQ(quest->MasterQuestId, "arena_middle_2");
  quest->OwnStartDate = quest->OwnEndDate = 1;
  EditParty();
  WaitFor("Quest1");
  app->stage.Wait(0.5);
  EXPECT_FALSE(app->stage.IsShown("出撃準備")) << "the quest is over";
  EXPECT_FALSE(app->stage.IsShown("Quest2"));
  quest->OwnStartDate = 0;  // without one of the dates it has no period
  Touch("Tab0");
  Touch("Tab1");

  OpenQuest("Quest1", /*isFirstLook=*/false);
  StartOpenedQuest();

  WaitFor("_FightBtn");
  app->stage.PressBack();
  Look("battle_menu_arena_situation");
  EXPECT_FALSE(app->stage.IsShown("ミッションはありません"));
  Touch("_retireBtn");
  EXPECT_THAT(Texts(), Contains(HasSubstr("消費した闘技大会挑戦回数は戻りません")));
  Touch("リタイアする");
  WaitForScene("BattleArena");
  WaitFor("Quest1");
  EXPECT_EQ(TextOf("_leagueNameText"), "中級の成績") << "the highest that is open is 上級";
  EXPECT_EQ(ArenaNode().PlaysLeft, 4u);
}

TEST_F(ArenaDetailRoad, WithoutPlaysMoreAreOfferedAndAWeakPartyIsWarned) {
  EnterLeagues();
  OpenQuest("Quest0");
  ArenaNode().PlaysLeft = 0;
  Touch(Start);
  WaitFor("はい");
  Look("arena_plays_used_up");
  EXPECT_THAT(Texts(), Contains("闘技大会挑戦回数不足"));
  Touch("いいえ");
  app->stage.Wait(0.5);
  ArenaNode().AddedToday = ArenaNode().MaxAddedToday;
  Touch("_staminaRecoverButton");
  WaitFor("閉じる");
  Look("arena_recovery_used_up");
  EXPECT_THAT(Texts(), Contains(HasSubstr("追加上限に達した")));
  Touch("閉じる");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);

  ArenaNode().PlaysLeft = 1;
  for (auto& wave : MasterBattleBlockSet::Instance().AllWhere([](auto& row) { return row.Id == "arena_beginner_1"; }))
    wave->RecomCombatPower = 999'999;
  WaitFor("_detailBackButton");
  app->stage.Wait(0.5);
  Touch("_detailBackButton");
  OpenQuest("Quest0", /*isFirstLook=*/false);
  Touch(Start);
  WaitFor("いいえ");
  EXPECT_THAT(Texts(), Contains(HasSubstr("推奨戦力より低い")));
  Touch("いいえ");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

TEST_F(ArenaDetailRoad, UsedUpPlaysAreRecoveredAndSpentByAutoLaps) {
  EnterLeagues([](SandboxPlayer& player) {
    constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
    sandbox::TakePlays(player, Arena, *QuestFamily::Of(Arena).GetNode(TournamentNode), 5);
  });
  Touch("Quest0");
  WaitFor("_orbUseButton");
  Look("arena_recovery");
  BreakCall("quest/buildup/add");
  Touch("_orbUseButton");
  Touch("_useButton");
  Touch("OK");
  app->stage.Wait(0.5);
  EXPECT_EQ(ArenaNode().PlaysLeft, 0u);
  MendCall("quest/buildup/add");
  Touch("_useButton");
  Touch("OK");
  WaitFor("_orbUseButton");
  Touch("閉じる");
  WaitUntil([this] { return TextOf("_ticketCountCtrl/_textNum") == "1/5"; });

  OpenQuest("Quest0");
  Touch("_staminaRecoverButton");
  Touch("_orbUseButton");
  Touch("_useButton");
  Touch("OK");
  WaitFor("_orbUseButton");
  Touch("閉じる");
  WaitFor("Auto周回");
  EXPECT_EQ(TextOf("_staminaBeforeText"), "2");
  BreakCall("quest/list");  // only the refresh fails: the list behind must show the new play all the same
  Touch("_staminaRecoverButton");
  Touch("_orbUseButton");
  Touch("_useButton");
  Touch("OK");
  app->stage.Wait(0.5);
  Touch("OK");
  WaitFor("_orbUseButton");
  Touch("閉じる");
  Touch("_detailBackButton");
  WaitFor("Quest0");
  EXPECT_EQ(TextOf("_ticketCountCtrl/_textNum"), "3/5");
  MendCall("quest/list");
  OpenQuest("Quest0", /*isFirstLook=*/false);

  Touch("Auto周回");
  Touch("閉じる");  // the help is shown once
  WaitFor("_decideButton");
  Look("arena_laps");
  EXPECT_EQ(TextOf("_maxCountText"), "3");
  Touch("_decideButton");
  WaitForScene("Battle");
  EXPECT_TRUE(QuestManager::Current()->IsAutoLap);
  WaitUntil([] { return Platform::Current().stayAwakeCount > 0; });
  EXPECT_EQ(PlayerOnServer().run->questId, "arena_beginner_1");
}

TEST_F(ArenaDetailRoad, AfterTheEndNoBattleStarts) {
  EnterLeagues();
  OpenQuest("Quest0");
  ArenaNode().EndDate = 1;
  Touch(Start);
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("クエストのトップに戻ります")));
  BreakCall("quest/list");
  int lists = CountCalls("api/quest/list");
  Touch("OK");
  WaitUntil([&] { return CountCalls("api/quest/list") > lists; });
  app->stage.Wait(0.5);
  Touch("OK");
  WaitForScene("QuestStorySelect");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

TEST_F(ArenaDetailRoad, AFightThatWasKilledGoesOn) {
  ShowBattles();
  EnterLeagues();
  OpenQuest("Quest0");
  StartOpenedQuest();
  WaitFor("_FightBtn");
  Road::Start();
  Touch(TitlePrompt);
  Touch("はい");
  WaitFor("_FightBtn");
  EXPECT_EQ(QuestManager::Current()->QuestId, "arena_beginner_1");
  EXPECT_EQ(CountCalls("api/quest/battle/start") + CountCalls("api/quest/battle/retire"), 0);
}

}  // namespace
}  // namespace velden
