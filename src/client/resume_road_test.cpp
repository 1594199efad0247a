// The app is killed in a battle or on its result, and started again.
#include <gmock/gmock.h>

#include "api/friend/friend_calls.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "api/quest/quest_request.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower_calls.h"
#include "api/tutorial/tutorial_quests.h"
#include "battle/flow/battle_conductor.h"
#include "client/testing/belongings.h"
#include "client/testing/quest_ways.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/turn_counter.h"
#include "combat/units/battle_units.h"
#include "frame/popups/loading_holds.h"
#include "master/quests/quest_families.h"
#include "net/api_registry.h"
#include "sandbox/blank_record.h"
#include "sandbox/player/progress.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class ResumeRoad : public QuestWays {
 protected:
  static constexpr auto Quest = "第1章_バトルクエスト_2_N", TitlePrompt = "画面をタッチしてスタート";
  static constexpr auto File = BattleCommon::InterruptionFileName;

  void EnterBattle() {
    ArriveAtHome();
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    StartOpenedQuest();
  }
  void EnterFirstChoice() {
    EnterBattle();
    WaitUntil([] { return Battle() && Battle()->Phase() == BATTLE_PHASE::SKILL_SELECT; });
  }
  void KillAndTouchTheTitle() {
    Start();
    Touch(TitlePrompt);
  }
  static BattleConductor* Battle() { return BattleCommon::BattleConductor; }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  bool ShowsTextWith(const char* text) const {
    return std::ranges::any_of(app->stage.Texts(), [&](auto& shown) { return shown.find(text) != shown.npos; });
  }
  template <class Input>
  Ref<Input> Sent() const {
    auto call = std::ranges::find(app->server.calls, "api/" + std::string(Input::Endpoint), &FakeCall::path);
    Ref<Input> input;
    if (call != app->server.calls.end()) DecodeValue(*FindApiCall(Input::Endpoint)->input, call->body, &input);
    return input;
  }
  template <class Output>
  void Reply(const std::string& endpoint, const Output& answer) {
    const Codec& codec = *FindApiCall(endpoint)->output;
    Ref<void> record = New<Output>(answer);
    FillBlanks(codec, &record);
    app->server.On("api/" + endpoint, {.body = EncodeValue(codec, &record)});
  }

  // The turn, the acting unit, and each unit's HP and SP.
  static std::vector<int> Standing() {
    std::vector<int> standing{BattleCommon::Battle->turns.Turn, Battle()->ActingUnit()->UnitNo};
    for (const BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList)
      standing.insert(standing.end(), {unit->Hp, unit->Sp});
    return standing;
  }
  void AttackPlainly() {
    Touch("_FightBtn");
    WaitFor("_ReturnBtn");
    const auto& enemies = BattleCommon::Battle->units.EnemyList;
    int index = 0;
    while (enemies[index]->IsDeadOrVanished()) ++index;
    Touch(Format("_enemyCard{0}/_Button", index).str().c_str());
  }
};

TEST_F(ResumeRoad, ABattleKilledInATurnGoesOnAndIsWon) {
  ShowBattles();
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  std::uint32_t exp = PlayerOnServer().exp;
  auto atFirst = Standing();
  AttackPlainly();
  WaitFor("_FightBtn");
  auto beforeTheChoice = Standing();
  ASSERT_NE(beforeTheChoice, atFirst);

  KillAndTouchTheTitle();
  WaitFor("はい");
  Look("title_resume_offer");
  Touch("はい");
  WaitFor("_FightBtn");
  EXPECT_EQ(Standing(), beforeTheChoice);
  EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown());
  Look("battle_resumed");

  // A choice that was made is played without asking again.
  AttackPlainly();
  WaitUntil([] { return Battle()->Phase() == BATTLE_PHASE::ATTACK_START; });
  KillAndTouchTheTitle();
  Touch("はい");
  WaitFor("_FightBtn");
  EXPECT_NE(Standing(), beforeTheChoice);

  Touch("_autoBtn");
  Touch("_autoBtn");
  WaitUntil([] { return World::Current().activeScene().name == "QuestResult"; }, 300);
  PageThroughResult();
  Touch("クエスト一覧");
  WaitForScene("QuestStorySelect");
  WaitForList();
  EXPECT_EQ(CountCalls("api/quest/battle/start") + CountCalls("api/quest/battle/retire"), 0);
  EXPECT_GT(PlayerOnServer().exp, exp);
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(LocalSaveManager::Load(File), "");
}

TEST_F(ResumeRoad, ABattleWhoseEndHadNoAnswerStillShowsItsResult) {
  StartAs(SeasonedPlayer);
  std::uint32_t exp = PlayerOnServer().exp;
  EnterBattle();
  LoseAnswerAndCancel("quest/battle/end", [this] { FightBattle(); });
  std::uint32_t paid = PlayerOnServer().exp;
  EXPECT_GT(paid, exp);
  Touch(TitlePrompt);
  Touch("はい");
  WaitForScene("QuestResult");
  PageThroughResult();
  Touch("クエスト一覧");
  WaitForScene("QuestStorySelect");
  WaitForList();
  EXPECT_EQ(PlayerOnServer().exp, paid);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(ResumeRoad, ARepairOfTheGamesDataKeepsTheBattle) {
  ShowBattles();
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  auto atTheChoice = Standing();
  Start();
  Touch("メニュー");
  Touch("_redownloadButton");
  Touch("OK");
  Touch("ダウンロード");
  WaitFor("ゲームデータの再ダウンロードが完了しました。");
  Touch("OK");
  Touch(TitlePrompt);
  Touch("はい");
  WaitFor("_FightBtn");
  EXPECT_EQ(Standing(), atTheChoice);
}

// The morning's boards wait until the player goes home, whichever way he takes.
TEST_F(ResumeRoad, LoginBonusesOutlastABattleThatIsLeftForTheTitle) {
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  StartDaysLater(1);
  Touch(TitlePrompt);
  Touch("はい");
  LoseAnswerAndCancel("quest/battle/end", [this] { FightBattle(); });
  Touch(TitlePrompt);
  Touch("いいえ");
  WaitForScene("LoginBonus");
}

// The first kill comes before the client knows that the win counts, the second before the next battle has saved
// anything.
TEST_F(ResumeRoad, AWonBattleThatWasKilledLeavesNothingForTheNextOne) {
  StartAs(SeasonedPlayer);
  EnterBattle();
  FightBattle();
  WaitUntil([this] { return CountCalls("api/quest/battle/end") > 0; });
  ASSERT_NE(LocalSaveManager::Load(File), "");
  KillAndTouchTheTitle();
  Touch("いいえ");
  SettleAtHome();

  std::uint32_t stamina = PlayerOnServer().stamina;
  TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
  PressStartOfOpenedQuest();
  WaitUntil([this] { return CountCalls("api/quest/battle/start") > 0; });
  ASSERT_LT(PlayerOnServer().Stamina().amount, stamina);
  KillAndTouchTheTitle();
  WaitUntil([&] { return ShowsTextWith("中断データ"); });
  EXPECT_TRUE(ShowsTextWith("この端末に中断データがない"));
  Touch("OK");
  WaitForScene("Home");
  EXPECT_EQ(PlayerOnServer().Stamina().amount, stamina);
}

TEST_F(ResumeRoad, ARetreatWithoutAnAnswerIsNotOfferedAgain) {
  ShowBattles();
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  Touch("_menuBtn");
  Touch("_retireBtn");
  LoseAnswerAndCancel("quest/battle/retire", [this] { Touch("リタイアする"); });
  ArriveAtHome();
  EXPECT_FALSE(PlayerOnServer().run);
}

TEST_F(ResumeRoad, LapsCountAResumedBattleAsPaid) {
  constexpr auto Daily = EnumQuestCategory::DAILY_QUEST;
  ShowBattles();
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    auto node = QuestFamily::Of(Daily).GetNode("daily_book");
    sandbox::TakePlays(player, Daily, *node, sandbox::PlaysOf(player, Daily, *node).remaining - 2);
  });
  ArriveAtHome();
  SaveLocal(LapHelpMark{.IsHelpChecked = true});
  TouchQuest(Daily, "daily_book_normal");
  StartOpenedQuest();
  WaitFor("_FightBtn");
  KillAndTouchTheTitle();
  Touch("はい");
  WaitFor("_FightBtn");
  Touch("_menuBtn");
  Touch("_autoQuestRestartToggle");
  WaitFor("_decideButton");
  EXPECT_EQ(app->stage.TextOf("_maxCountText"), "2");
  Touch("_decideButton");
  WaitFor("獲得報酬を確認");
  EXPECT_EQ(app->stage.TextOf("_remainOrbitNumText"), "あと1周可能");
}

TEST_F(ResumeRoad, ABattleThatIsDeclinedOrCannotBeResumedIsRetiredWithItsReason) {
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  Ref<sandbox::BattleRun> run = PlayerOnServer().run;
  std::string stored = LocalSaveManager::Load(File);
  auto turn = static_cast<std::uint32_t>(BattleCommon::Battle->turns.Turn);
  auto changed = [&](auto change) {
    auto data = Decode<BattleInterruptionData>(stored);
    change(*data);
    return Encode(data);
  };
  auto store = BattleInterruptionManager::Instance();
  ++store->Record()->QuestUniqueIdSum;
  store->Save();
  struct Case {
    std::string file;
    const char *text, *button;
    RetireReason reason;
  } cases[] = {
      {stored, "再開しますか", "いいえ", RetireReason::TITLE},
      {"", "中断データがない", "OK", RetireReason::MISSING_DATA},
      {"\xC1", "壊れている", "OK", RetireReason::OTHER_VERSION},
      {LocalSaveManager::Load(File), "壊れている", "OK", RetireReason::OTHER_BATTLE},
      {changed([](auto& data) { data.WaveNo ^= 4; }), "壊れている", "OK", RetireReason::INVALID_DATA},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(NameOf(each.reason).str());
    PlayerOnServer().run = run;
    if (!each.file.empty()) LocalSaveManager::Save(File, each.file);
    KillAndTouchTheTitle();
    WaitUntil([&] { return ShowsTextWith(each.text); });
    bool isChosen = each.reason == RetireReason::TITLE;
    EXPECT_TRUE(ShowsTextWith(isChosen ? "消費したスタミナは戻りません。" : "消費したスタミナは戻ります。"));
    if (each.reason == RetireReason::INVALID_DATA) Look("title_damaged_battle");
    std::uint32_t stamina = PlayerOnServer().stamina;
    Touch(each.button);
    WaitForScene("Home");
    EXPECT_EQ(PlayerOnServer().stamina > stamina, !isChosen);
    auto log = Sent<InputQuestBattleRetire>()->LogData;
    EXPECT_EQ(log->RetireType, static_cast<std::uint32_t>(each.reason));
    EXPECT_EQ(log->RetireTurn, each.reason == RetireReason::TITLE ? turn : 0);
    EXPECT_FALSE(PlayerOnServer().run);
    EXPECT_EQ(LocalSaveManager::Load(File), "");
  }
}

// The battle fails at its second wave.
TEST_F(ResumeRoad, ABattleThatTheGameCannotGoOnWithCostsNothing) {
  expectsMasterError = true;
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  std::uint32_t stamina = PlayerOnServer().Stamina().amount;
  app->server.On("api/quest/battle/start", [this](const FakeCall& call) {
    FakeAnswer answer = app->server.Answer(call);
    auto start = Decode<OutputQuestBattleStart>(answer.body);
    start->BlockListArray = {start->BlockListArray[0], start->BlockListArray[0]};
    answer.body = Encode(start);
    return answer;
  });
  TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
  StartOpenedQuest();
  WaitUntil([] { return Battle() && Battle()->Phase() == BATTLE_PHASE::SKILL_SELECT; });
  QuestManager::Current()->BlockList[1]->MasterBattleEnemyPartyId = "lost";
  auto settings = Battle()->settings();
  settings.AutoType = AUTO_TYPE::AUTO_SKILL;
  Battle()->SetSettings(settings);
  WaitFor("タイトル");
  app->stage.ExpectLog(LogKind::EXCEPTION, "The tables lack");
  EXPECT_TRUE(ShowsTextWith("バトルを続けられなくなりました"));
  Look("battle_fault");
  Touch("タイトル");
  Touch(TitlePrompt);
  WaitFor("いいえ");
  EXPECT_TRUE(ShowsTextWith("消費したスタミナは戻ります。"));
  Look("title_resume_after_fault");
  Touch("いいえ");
  WaitForScene("Home");
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(PlayerOnServer().Stamina().amount, stamina);
}

TEST_F(ResumeRoad, TheBackKeyDeclinesNeitherABattleNorItsResult) {
  constexpr auto Quit = "アプリを終了します。\nよろしいですか？";
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  for (bool isOver : {false, true}) {
    SCOPED_TRACE(isOver);
    if (isOver) PlayerOnServer().run->result = New<OutputQuestBattleEnd>();
    KillAndTouchTheTitle();
    WaitFor("はい");
    app->stage.Wait(0.5);
    app->stage.PressBack();
    WaitUntil([&] { return app->stage.IsShown(Quit); }, 5);
    Look("title_quit_over_an_offer");
    app->stage.Wait(0.5);
    app->stage.PressBack();
    app->stage.Wait(1);
    EXPECT_FALSE(app->stage.IsShown(Quit));
    EXPECT_TRUE(IsTouchable("いいえ")) << "the offer waits";
    EXPECT_EQ(CountCalls("api/quest/battle"), 0);
    EXPECT_TRUE(PlayerOnServer().run);
  }
}

TEST_F(ResumeRoad, AResultIsOfferedUntilItIsSeenOrDeclinedAndPaysOnce) {
  StartAs(SeasonedPlayer);
  EnterBattle();
  FightBattle();
  WaitForScene("QuestResult");
  std::uint32_t exp = PlayerOnServer().exp;
  Ref<sandbox::BattleRun> run = PlayerOnServer().run;

  // The first login gets only one of its two answers, the second doesn't get the result.
  Start();
  BreakCall("raid/progress");
  Touch(TitlePrompt);
  Touch("OK");
  app->stage.Wait(0.5);
  MendCall("raid/progress");
  BreakCall("quest/battle/result");
  Touch(TitlePrompt);
  WaitFor("はい");
  Look("title_result_offer");
  Touch("はい");
  Touch("OK");
  WaitForScene("Home");

  KillAndTouchTheTitle();
  Touch("はい");
  WaitForScene("QuestResult");
  EXPECT_EQ(QuestManager::Current()->QuestId, Quest);
  app->stage.Wait(3);
  Look("result_after_a_restart");
  EXPECT_TRUE(IsMusicPlaying("victory"));
  EXPECT_FALSE(IsMusicPlaying("title"));
  PageThroughResult();
  Touch("クエスト一覧");
  WaitForScene("QuestStorySelect");
  WaitForList();
  EXPECT_FALSE(PlayerOnServer().run);

  PlayerOnServer().run = run;
  KillAndTouchTheTitle();
  Touch("いいえ");
  WaitForScene("Home");
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 1);
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(PlayerOnServer().exp, exp);
}

// The test writes the answers.
TEST_F(ResumeRoad, AnOpenRaidGetsItsResourcesAndGoesBeforeAQuestsResult) {
  StartAs(SeasonedPlayer);
  EnterBattle();
  FightBattle();
  WaitForScene("QuestResult");
  auto store = BattleInterruptionManager::Instance();
  store->BeginRecord("", "raid_7");
  store->StoreProgress({.questUniqueIdSum = SumOfCodeUnits("raid_7"), .turn = 3}, MissionCounters{});
  store->Save();

  auto declineRaid = [&](EnumRaidProgressState state) {
    Start();
    Reply("raid/progress", OutputRaidProgress{.QuestState = static_cast<std::uint32_t>(state),
                                              .MasterTowerId = "hoshimi",
                                              .RaidBattleType = 1,
                                              .UniqueId = "raid_7"});
    Reply("friend/follows", OutputFriendFollows{});
    Reply("tower/list", OutputTowerList{{"hoshimi"}});
    Reply("tower/resource", OutputTowerResource{});
    Reply("raid/resource", OutputRaidResource{});
    Reply("raid/battle/retire", OutputRaidBattleRetire{});
    Reply("raid/battle/result_end", OutputRaidBattleResultEnd{});
    Touch(TitlePrompt);
    Touch("いいえ");
    MendCall("tower/list");
    WaitForScene("Home");
    EXPECT_EQ(CountCalls("api/quest/battle"), 0);
  };
  declineRaid(EnumRaidProgressState::IN_PROGRESS);
  EXPECT_EQ(CountCalls("api/friend/follows"), 1);
  auto tower = Sent<InputTowerResource>();
  EXPECT_THAT((std::array{tower->Stamina, tower->Floor, tower->SupportParties, tower->RegularTag}),
              ElementsAre(false, true, false, true));
  auto raid = Sent<InputRaidResource>();
  EXPECT_EQ(raid->MasterTowerId, "hoshimi");
  EXPECT_TRUE(raid->Group && raid->RaidBoss && raid->SoloRaidBoss && !raid->Stamina);
  EXPECT_EQ(Sent<InputRaidBattleRetire>()->LogData->RetireTurn, 3u);

  declineRaid(EnumRaidProgressState::IN_RESULT);
  EXPECT_EQ(CountCalls("api/raid/battle/result_end"), 1);
  EXPECT_TRUE(PlayerOnServer().run);  // the quest's result waits
}

TEST_F(ResumeRoad, ABattleOrResultThatTheServersRejectLeadsHome) {
  StartAs(SeasonedPlayer);
  EnterFirstChoice();
  auto startAndReject = [this](const char* endpoint) {
    Start();
    app->server.On(endpoint, {.status = 400, .body = R"({"code": 40001, "action": 3})"});
    Touch(TitlePrompt);
  };
  startAndReject("api/quest/progress");
  Touch("OK");
  WaitForScene("Home");
  EXPECT_EQ(LocalSaveManager::Load(File), "");

  PlayerOnServer().run->result = New<OutputQuestBattleEnd>();
  startAndReject("api/quest/battle/result");
  Touch("はい");
  Touch("OK");
  WaitForScene("Home");
}

TEST_F(ResumeRoad, TheTutorialAsksNothing) {
  StartAs(SeasonedPlayer);
  EnterBattle();
  auto logInAsBeginner = [&] {
    PlayerOnServer().tutorialStep = 10200;
    Start();
  };
  auto passTheTitle = [&] {
    Touch(TitlePrompt);
    WaitForScene("Loading");
  };
  logInAsBeginner();
  passTheTitle();
  EXPECT_EQ(QuestManager::Current()->QuestId, Quest);
  EXPECT_EQ(CountCalls("api/quest/battle") + CountCalls("api/tutorial/quest"), 0);

  logInAsBeginner();  // the servers reject its battle
  app->server.On("api/raid/progress", {.status = 400, .body = R"({"code": 40001, "action": 3})"});
  Reply("tutorial/quest/battle/start", OutputTutorialQuestBattleStart{.BlockListArray = PlayerOnServer().run->blocks,
                                                                      .MissionInfo = New<CommonQuestMissionInfo>(),
                                                                      .UniqueId = "again",
                                                                      .TutorialStep = 10200});
  passTheTitle();
  EXPECT_EQ(Sent<InputTutorialQuestBattleStart>()->MasterQuestId, Quest);
  EXPECT_EQ(QuestManager::Current()->QuestUniqueId, "again");

  PlayerOnServer().run->result = New<OutputQuestBattleEnd>();
  logInAsBeginner();
  passTheTitle();
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_FALSE(QuestManager::Current());
}

}  // namespace
}  // namespace velden
