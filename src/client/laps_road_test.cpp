// Auto laps: how they are set up, each way in which they end, and what their summary tells.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "client/testing/belongings.h"
#include "client/testing/lap_ways.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/layout.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/popup.h"
#include "frame/screens/open_list.h"
#include "master/passes/season_passes.h"
#include "quest/laps/lap_overlay.h"
#include "quest/laps/lap_summary.h"
#include "quest/parts/reward_rows.h"
#include "quest/parts/season_pass_progress.h"
#include "quest/play/battle_scene.h"
#include "roster/views/parts/reward_list.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/clock.h"
#include "sandbox/player/progress.h"
#include "sandbox/rules/orders.h"
#include "state/content_release.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/quest/tally.h"
#include "state/quests_state.h"
#include "state/roster/growth_rules.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class LapsRoad : public LapWays {
 protected:
  static constexpr auto Summary = "Auto周回 獲得報酬", CloseSummary = "AutoRewardModal/_buttonClose";
  static constexpr std::uint32_t Cost = 5;

  void StartLaps() {
    Touch("Auto周回");
    Touch("_decideButton");
  }
  void WaitForSummary() {
    WaitUntil([&] { return app->stage.IsShown(Summary); }, 600);
  }
  void ExpectLapsOver() {
    EXPECT_FALSE(LapOverlay::Current());
    EXPECT_FALSE(QuestManager::Current()->IsAutoLap);
    EXPECT_FALSE(Platform::Current().stayAwakeCount);
    EXPECT_EQ(app->stage.world.targetFrameRate, 30) << "the eco mode is over";
    EXPECT_FALSE(LoadLocal<LapTally>()->HasGains());
  }

  // A battle without a screen would be over at once.
  Ptr<BattleScene> HoldBattle() {
    Ptr<BattleScene> battle;
    for (auto& root : app->stage.world.roots())
      for (auto* scene : root->GetInChildren<BattleScene>()) battle = scene;
    battle->SetEnabled(false);
    return battle;
  }

  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t ClearCount() {
    return sandbox::FindClearedQuest(PlayerOnServer(), EnumQuestCategory::STORY_QUEST, LapQuest)->clears;
  }
  std::uint32_t Kurel() { return PlayerOnServer().AmountOf(EnumItemType::CURRENCY, "クレル"); }
  std::string KurelShown() const {  // in the summary's first row
    auto rows = LapSummaryModal::Current()->gameObject().GetInChildren<RewardRow>();
    return rows.at(0)->gameObject().FindDeep("_amountText")->Get<TextElement>()->text.value.str();
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(LapsRoad, ThreeLapsStopWhenStaminaEndsAndTheSummaryHasWhatTheyGave) {
  StartAtQuestDetail(3 * Cost + 2);
  std::uint32_t clears = ClearCount(), kurel = Kurel();
  Touch("Auto周回");
  WaitFor("_decideButton");
  Look("laps_count");
  EXPECT_EQ(TextOf("_maxCountText"), "3");
  EXPECT_EQ(TextOf("AutoLapModal/_staminaAfterText"), "2");
  Touch("_decideButton");

  WaitForLap(1);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "あと2周可能");
  EXPECT_TRUE(Platform::Current().stayAwakeCount);
  WaitForLap(3);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "この周が最後です");
  WaitForSummary();
  app->stage.Wait(1);
  EXPECT_FALSE(Popup::IsAnyOpen()) << "they were to end here";
  Look("laps_summary");
  ExpectLapsOver();
  std::vector<std::uint32_t> told;
  for (auto& end : Sent<InputQuestBattleEnd>()) told.push_back(end->LogData->AutoLapCount);
  EXPECT_THAT(told, ElementsAre(1, 2, 3));
  EXPECT_EQ(ClearCount(), clears + 3);
  EXPECT_EQ(PlayerOnServer().stamina, 2u);
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "Normal", "タヴリン熟練度", "クレル報酬"}));
  EXPECT_THAT(KurelShown(), HasSubstr(ToText(Kurel() - kurel).str()));

  app->stage.PressBack();  // closes the summary, and doesn't leave the result
  WaitFor("クエスト一覧");
  app->stage.Wait(1);
  EXPECT_EQ(app->stage.world.activeScene().name, "QuestResult");

  LapTally().EndLaps();
  EXPECT_EQ(LoadLocal<LapTally>()->AfterStamina, 0u) << "a lap costs more than is left";
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

// Nobody may be watching the laps, so the news waits.
TEST_F(LapsRoad, ANewLevelStandsInTheSummaryAndARaisedCapIsToldAtHome) {
  StartAtQuestDetail(EnumQuestCategory::STORY_QUEST, LapQuest, [](SandboxPlayer& player) {
    std::uint32_t level = player.Level();
    while (player.Level() == level) ++player.exp;
    --player.exp;
    player.stamina = 2 * Cost;
    for (auto& kind : player.proficiencies) kind->exp = GrowthRules::ExpForProficiency(kind->category, 10) - 10;
  });
  std::uint32_t level = PlayerOnServer().Level();
  StartLaps();
  WaitForLap(2);
  LapOverlay::Current()->EndLaps(LapOverlay::AS_ASKED);
  WaitForSummary();
  app->stage.Wait(1);
  Look("laps_summary_level");
  EXPECT_THAT(Texts(), Contains(HasSubstr(Format("プレイヤーLv {0} → {1}", level, level + 1).str())));
  EXPECT_GT(PlayerOnServer().unseenRiseFrom, 0u);
  app->server.game.Change([](SandboxPlayer& player) { player.run = nullptr; });
  StartDaysLater(0);
  ArriveAtHome();
  EXPECT_EQ(PlayerOnServer().unseenRiseFrom, 0u);
}

// The news also closes by itself after a while. No change of scene follows the last lap.
TEST_F(LapsRoad, NewsAfterTheLastLapCloseByTheBackKey) {
  StartAtQuestDetail(EnumQuestCategory::STORY_QUEST, LapQuest, [](SandboxPlayer& player) {
    player.stamina = Cost + 2;
    for (auto& kind : player.proficiencies) {
      bool isAlmostFree = kind->category == "homura";
      kind->exp = isAlmostFree ? GrowthRules::ExpForProficiency(kind->category, 10) - 10 : 0;
    }
  });
  StartLaps();
  WaitUntil([&] { return app->stage.IsShown("タヴリン譲渡フリー"); }, 600);
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForSummary();
  EXPECT_FALSE(app->stage.IsShown("タヴリン譲渡フリー"));
  Touch(CloseSummary);
  WaitFor("クエスト一覧");
  app->stage.Wait(12);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(LapsRoad, TheSummaryCountsWhatAPassHasAdded) {
  StartAtQuestDetail(2 * Cost);
  app->server.game.Change([](SandboxPlayer& player) {
    player.passes.Add(New<sandbox::SpecialPass>("kazami", sandbox::Now() + 10 * sandbox::Day));
  });
  std::uint32_t kurel = Kurel();
  StartLaps();
  WaitForSummary();
  Look("laps_summary_pass");
  std::uint32_t extra = (Kurel() - kurel) / 3;
  EXPECT_THAT(Texts(), Contains(HasSubstr(ToText(extra).str())));
}

TEST_F(LapsRoad, TheyEndWithTheTickets) {
  auto keys = [](SandboxPlayer& player) { return player.AmountOf(EnumItemType::QUEST_TICKET, "ruins_key"); };
  StartAtQuestDetail(EnumQuestCategory::CHALLENGE_QUEST, "ruins_silence_vault", [&](SandboxPlayer& player) {
    player.Take({{EnumItemType::QUEST_TICKET, "ruins_key", keys(player) - 2}});
    player.quests.Add(New<sandbox::ClearedQuest>(EnumQuestCategory::CHALLENGE_QUEST, "ruins_silence_vault", 1u));
    for (auto& rider : player.riders) rider->level = rider->maxLevel;
    for (auto& tavrin : player.tavrins) tavrin->level = tavrin->maxLevel;
  });
  Touch("Auto周回");
  WaitFor("_decideButton");
  Look("laps_count_tickets");
  EXPECT_THAT(Texts(), Contains("チケットがなくなるまで周回"));
  EXPECT_EQ(TextOf("_maxCountText"), "2");
  EXPECT_EQ(TextOf("AutoLapModal/_staminaAfterText"), "0");
  Touch("_decideButton");

  WaitForLap(1);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "あと1周可能");
  WaitForLap(2);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "この周が最後です");
  WaitForSummary();
  ExpectLapsOver();
  EXPECT_EQ(keys(PlayerOnServer()), 0u);
  Touch(CloseSummary);
  WaitFor("もう一度挑戦");
  Look("result_again_for_tickets");
  EXPECT_EQ(TextOf("_restartButton/_staminaText"), "遺跡の鍵");
  EXPECT_EQ(TextOf("_afterStamina"), "不足 1");
  Touch("もう一度挑戦");
  WaitUntil([&] { return app->stage.IsShown("チケット不足"); });
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 2);
}

TEST_F(LapsRoad, TheyEndWithTheDaysPlaysThoughAnOrderAsksForMore) {
  constexpr auto Daily = EnumQuestCategory::DAILY_QUEST;
  constexpr std::uint32_t HalvedCost = 4;
  StartAtQuestDetail(Daily, "daily_book_normal", [](SandboxPlayer& player) {
    auto node = QuestFamily::Of(Daily).GetNode("daily_book");
    sandbox::TakePlays(player, Daily, *node, sandbox::PlaysOf(player, Daily, *node).remaining - 2);
    sandbox::PlaceOrders(player, {{player.orders[0]->type, Daily, "daily_book_normal"}});
    player.stamina = 60;
  });
  Touch("Auto周回");
  WaitFor("_decideButton");
  Look("laps_count_plays");
  EXPECT_THAT(Texts(), IsSupersetOf({"受注可能回数がなくなるまで周回", "【達成条件】クエストを3回クリア"}));
  EXPECT_EQ(TextOf("_maxCountText"), "2");
  EXPECT_EQ(TextOf("AutoLapModal/_staminaAfterText"), ToText(60 - 2 * HalvedCost));
  Touch("_decideButton");

  WaitForLap(1);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "あと1周可能");
  WaitForLap(2);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "この周が最後です");
  WaitForSummary();
  ExpectLapsOver();
  EXPECT_EQ(PlayerOnServer().stamina, 60 - 2 * HalvedCost);
  EXPECT_THAT(Texts(), Contains("初回クリア報酬"));
}

TEST_F(LapsRoad, TheOverlayBearsALapAboveTheLimitAndALostOrderAndAQuestThatHasGoneEndsThem) {
  StartAtQuestDetail(60, "第1章_バトルクエスト_2_N");
  StartLaps();  // the three that the order needs
  WaitForLap(1);
  Ptr<BattleScene> battle = HoldBattle();
  auto showLap = [](std::uint32_t lap) {
    auto tally = LoadLocal<LapTally>();
    tally->LapCount = lap;
    SaveLocal(tally);
    LapOverlay::Current()->ShowLap();
  };
  showLap(1000);
  EXPECT_EQ(TextOf("_orbitNumText"), "999+周目");
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "この周で終了");
  showLap(1);

  EXPECT_TRUE(app->stage.IsShown("_questOrderGauge"));
  VeldenManager::state->quests->questOrderList.Clear();
  app->stage.Wait(1.1);
  EXPECT_FALSE(app->stage.IsShown("_questOrderGauge"));

  battle->SetEnabled(true);
  WaitForScene("QuestResult");
  QuestManager::Current()->CurrentNode()->CommonQuestInfos.Clear();
  WaitUntil([&] { return app->stage.IsShown("再戦できないクエストのため、\nAuto周回を停止しました。"); });
  Touch("OK");
  WaitFor(CloseSummary);
  ExpectLapsOver();
  Touch(CloseSummary);
  WaitFor("クエスト一覧");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(LapsRoad, AResumedLapUsesUpAnOrdersLowerPrice) {
  StartAtQuestDetail(60, "第1章_バトルクエスト_2_N");
  StartLaps();
  WaitForLap(1);
  Ptr<BattleScene> battle = HoldBattle();
  QuestManager& quest = *QuestManager::Current();
  quest.IsPriceTaken = true;
  VeldenManager::state->quests->maxAutoLaps = Common::Define::AutoLapUnlimited;
  auto order = QuestOrder::FindOrder(quest.QuestId, static_cast<std::uint32_t>(quest.QuestCategory));
  order->clearNum = order->targetClearNum - 1;
  auto cost = quest.GetCurrentQuestCost();
  ASSERT_LT(cost->QuestStaminaCost, cost->QuestStaminaCostAfterOrder);
  for (auto [left, text] :
       {std::pair(cost->QuestStaminaCost, "この周が最後です"), {cost->QuestStaminaCostAfterOrder, "あと1周可能"}}) {
    VeldenManager::state->questStaminaAtLastRecovery = left;
    LapOverlay::Current()->ShowLap();
    EXPECT_EQ(TextOf("_remainOrbitNumText"), text);
  }
  battle->SetEnabled(true);
}

TEST_F(LapsRoad, AFeatureThatOpensEndsThem) {
  StartAtQuestDetail(80);
  ContentRelease::SetStage("チャレンジクエスト", 0);  // not yet announced
  StartLaps();
  WaitForSummary();
  app->stage.Wait(2);
  Touch(CloseSummary);
  WaitFor("はい");
  EXPECT_TRUE(app->stage.IsShown("チャレンジクエスト解放！"));
  Touch("いいえ");
  WaitFor("クエスト一覧");
  ExpectLapsOver();
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(LapsRoad, TheirSummaryIsReadBeforeTheWayLeadsOutOfAnEndedQuest) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForScene("QuestResult");
  QuestManager::Current()->CurrentNode()->NodeInfo->EndDate = sandbox::Now() - 1;
  WaitForSummary();
  Touch(CloseSummary);
  Touch("OK");
  WaitForScene("QuestStorySelect");
}

TEST_F(LapsRoad, TheHelpComesOnceAndAnOrderChoosesTheNumberOfLaps) {
  StartAtQuestDetail(60, "第1章_バトルクエスト_2_N");
  LapHelpMark::Delete();
  Touch("Auto周回");
  WaitUntil([] { return WebViewManager::Instance()->IsPageOpen(); });
  Touch("閉じる");
  Touch("キャンセル");
  Touch("Auto周回");
  WaitFor("_decideButton");
  Look("laps_count_order");
  EXPECT_EQ(TextOf("_nowCountText"), "3");
  String after = TextOf("AutoLapModal/_staminaAfterText");
  Touch("_decideButton");

  WaitForLap(2);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "あと1周で終了");
  EXPECT_EQ(TextOf("_questOrderGauge/_progressText"), "1");
  Look("laps_overlay");
  WaitForSummary();
  ExpectLapsOver();
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 3);
  EXPECT_EQ(ToText(PlayerOnServer().stamina), after);
  Touch(CloseSummary);
  PageThroughResult();
  Touch("_questOrderButton");
  WaitForScene("QuestOrder");
}

TEST_F(LapsRoad, OnlyHoldingTheButtonStopsThem) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForLap(1);
  Touch("獲得報酬を確認");
  WaitForSummary();
  WaitForLap(2);  // the summary stays open, and is updated with each lap
  app->stage.Wait(0.2);
  EXPECT_THAT(Texts(), Contains("クレル報酬"));
  Touch(CloseSummary);

  WaitForLap(3);
  Ptr<BattleScene> battle = HoldBattle();
  WaitFor("_longPressButton");
  app->stage.Hold("_longPressButton", 0.7);
  EXPECT_FALSE(LapOverlay::Current()->IsStopping());
  app->stage.PressBack();
  Touch("OK");
  WaitFor("_longPressButton");
  app->stage.Hold("_longPressButton", 1.2);
  WaitForSummary();
  ExpectLapsOver();
  Touch(CloseSummary);
  battle->SetEnabled(true);
  FightBattle();
  PageThroughResult();
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 3);
}

TEST_F(LapsRoad, WhereTheyAreStoppedOnAResultItOffersASinglePlay) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForLap(1);
  WaitForScene("QuestResult");
  Ptr<Toggle> single;
  WaitUntil([&] {
    for (Toggle* toggle : app->stage.world.FindAll<Toggle>(/*inactiveToo=*/true))
      if (toggle->gameObject().name == "_autoQuestRestartToggle") single = toggle;
    return single && !single->IsOn();
  });
  LapOverlay::Current()->EndLaps(LapOverlay::AS_ASKED);
  app->stage.Step(2);
  EXPECT_TRUE(single->IsOn());
}

TEST_F(LapsRoad, TheyBeginOnAResultTooAndARefusedStartEndsThem) {
  StartAtQuestDetail(80);
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  std::uint32_t kurel = Kurel();
  Touch("_autoQuestRestartToggle");
  Touch("_decideButton");
  WaitForLap(1);
  BreakCall("quest/battle/start");
  Touch("OK");
  WaitForSummary();
  ExpectLapsOver();
  EXPECT_THAT(KurelShown(), HasSubstr(ToText(Kurel() - kurel).str()));
  Touch(CloseSummary);
  WaitFor("クエスト一覧");
}

TEST_F(LapsRoad, ACommissionIsRepeatedFromItsResultInEachWay) {
  static constexpr auto Commission = EnumQuestCategory::COMMISSION_QUEST;
  StartAtQuestDetail(Commission, "lost_slime", [](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(Commission, "lost_slime", 1u, 0b111u));
  });
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  Touch("スキップ");
  Touch("_decideButton");
  WaitFor("_okButton");
  EXPECT_EQ(CountCalls("api/quest/battle/skip"), 1);

  PageThroughResult();
  Touch("_autoQuestRestartToggle");
  WaitFor("_decideButton");
  app->stage.PressBack();
  WaitFor("もう一度挑戦");
  Touch("もう一度挑戦");
  WaitForScene("Battle");
  FightBattle();

  PageThroughResult();
  Touch("_autoQuestRestartToggle");
  Touch("_decideButton");
  WaitForLap(1);
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 3);
}

TEST_F(LapsRoad, TheBattlesMenuBeginsThemWithTheRunningBattle) {
  StartAtQuestDetail(80);
  ShowBattles();
  StartOpenedQuest();
  Touch("_menuBtn");
  Touch("_autoQuestRestartToggle");
  WaitFor("_decideButton");
  Look("laps_count_in_battle");
  Touch("_plusButton");  // instead of until the stamina is used up
  EXPECT_EQ(TextOf("_nowCountText"), "2");
  Touch("_minusButton");
  EXPECT_FALSE(IsTouchable("_minusButton")) << "there are no fewer laps than one";
  Touch("_plusButton");
  Touch("_decideButton");
  WaitForLap(1);
  EXPECT_EQ(TextOf("_remainOrbitNumText"), "あと1周で終了");
  WaitForLap(2);
  WaitFor("獲得報酬を確認");
  Look("laps_over_battle");
  WaitForSummary();
  ExpectLapsOver();
  EXPECT_EQ(PlayerOnServer().stamina, 80 - 2 * Cost);
}

TEST_F(LapsRoad, AFreeQuestIsNotRepeatedUntilTheStaminaIsUsedUp) {
  StartAtQuestDetail(EnumQuestCategory::EVENT_QUEST, "kazami_trial", [](SandboxPlayer& player) {
    for (auto& tag : player.parties[0]->tags) *tag = {};  // this quest lends its party
  });
  Touch("_autoRestartToggle");
  WaitFor("_decideButton");
  Look("laps_count_free");
  EXPECT_FALSE(app->stage.IsShown("_untilStaminaEmpty"));
  EXPECT_EQ(TextOf("_maxCountText"), "1");
  Touch("_decideButton");
  EXPECT_EQ(VeldenManager::state->quests->maxAutoLaps, 1u);
}

TEST_F(LapsRoad, ALostBattleEndsThem) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    for (auto& rider : player.riders) rider->level = 1;
    for (auto& tavrin : player.tavrins) tavrin->level = 1;
    for (int i : {1, 2}) *player.parties[0]->tags[i] = {};
  });
  ArriveAtHome();
  SaveLocal(LapHelpMark{.IsHelpChecked = true});
  auto settings = UserLocalData::Load();
  settings->AutoType = static_cast<std::uint32_t>(AUTO_TYPE::AUTO_ATTACK);
  UserLocalData::Save(settings);
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");
  StartLaps();
  Touch("はい");  // though the party is weak
  WaitForLap(1);
  WaitUntil([&] { return CountCalls("api/quest/battle/retire") == 1; }, 600);
  ExpectLapsOver();
  EXPECT_FALSE(LapSummaryModal::Current()) << "nothing was gained";
  EXPECT_TRUE(Sent<InputQuestBattleStart>().at(0)->LogData->IsAutoLap) << "though its answer begins the laps";
  EXPECT_TRUE(Sent<InputQuestBattleRetire>().at(0)->LogData->IsAutoLap) << "though the defeat has ended them";
  WaitFor("もう一度挑戦");
  EXPECT_FALSE(app->stage.IsShown("_skillAutoAdvice")) << "the lap used skills, whatever is set";
}

TEST_F(LapsRoad, TheNextStartTellsWhatAnInterruptedRunHadBrought) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForLap(2);
  Start();
  Touch("画面をタッチしてスタート");
  Touch("はい");  // the battle is resumed after the summary
  WaitForSummary();
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "クレル報酬"}));
  Touch("_buttonClose");
  WaitUntil([] { return !LoadLocal<LapTally>()->HasGains(); });
}

TEST_F(LapsRoad, TheNextStartAlsoTellsItWhereTheNextLapEndedAtTheTitle) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForLap(1);
  constexpr auto LoggedOut = R"({"code": 1, "name": "エラー", "message": "ログインし直してください。", "action": 4})";
  app->server.On("api/quest/battle/start", {.status = 400, .body = LoggedOut});
  Touch("タイトル");
  WaitForScene("Title");
  EXPECT_FALSE(Platform::Current().stayAwakeCount);
  Touch("画面をタッチしてスタート");
  WaitForSummary();
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "クレル報酬"}));
}

TEST_F(LapsRoad, ANewDayEndsThemAtTheTitle) {
  StartAtQuestDetail(80);
  StartLaps();
  WaitForLap(2);
  Ptr<BattleScene> battle = HoldBattle();
  app->stage.world.startedAt += std::int64_t{24 * 60 * 60} * 1000;
  battle->SetEnabled(true);
  Touch("タイトル");
  WaitUntil([this] {
    ++VeldenManager::state->exp;  // what the overlay shows may change until its last frame
    return app->stage.world.activeScene().name == "Title";
  });
  Touch("画面をタッチしてスタート");
  WaitFor("はい");
  Touch("はい");
  WaitForSummary();
  Touch("_buttonClose");
  WaitForScene("QuestResult");
}

TEST_F(LapsRoad, ASummaryOfTheArenaShowsTheSeasonPassAndNoLoneDropsOfAnOrder) {
  using enum LapRewardKind;
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  QuestManager::CurrentOrNew();
  auto tally = New<LapTally>(LapTally{.DifficultyText = "初級",
                                      .QuestNameText = "闘技大会",
                                      .HasOverflowed = true,
                                      .SeasonPassBeforeLevel = 1,
                                      .SeasonPassAfterLevel = 2,
                                      .SeasonPassGainedExp = 120,
                                      .SeasonPassKurelAmount = 500,
                                      .SeasonPassId = MasterSeasonPassPass::Instance().Records()[0]->Id,
                                      .SeasonPassCurrentExp = 20});
  CommonQuestRewardListContent snack{static_cast<std::uint32_t>(EnumItemType::MISC), "tavrin_snack", 3};
  tally->AddReward(snack, SEASON_PASS_PREMIUM);
  tally->AddReward(snack, ORDER_RANDOM);
  tally->AddReward(snack, DEFEAT);
  Templates::Create<LapSummaryModal>(LapSummaryModal::PREFAB)->Open(tally);
  WaitForSummary();
  Look("laps_summary_arena");
  EXPECT_THAT(Texts(), IsSupersetOf({"+120", "LEVEL UP!", "シーズンパスクレル報酬", "シーズンパス報酬"}));
  EXPECT_THAT(Texts(), Not(Contains("ランダムドロップ報酬")));
  auto& defeats = app->stage.Find("撃破報酬").GetInParents<RewardList>()->gameObject();
  EXPECT_EQ(defeats.Get<LayoutGroup>()->padding->top, 30);

  // The back key closes a reward's detail, but not the summary.
  WaitFor(CloseSummary);
  app->stage.Hold("RewardRow/_allThumbnailController", 1);
  WaitUntil([&] { return !IsTouchable(CloseSummary); });
  app->stage.Wait(0.5);
  Look("laps_summary_item");
  app->stage.PressBack();
  app->stage.Wait(1);
  EXPECT_TRUE(IsTouchable(CloseSummary));
}

TEST_F(LapsRoad, TheNextStartAlsoTellsOfASeasonPassAndOfOneThatHasLeftTheTables) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  app->server.game.Change([](SandboxPlayer& player) {
    sandbox::FindOrAddRun(player, sandbox::TournamentOf("first_wind")).hasPremiumPass = true;
  });
  struct Case {
    const char *pass, *emblem;
    std::uint32_t level = 2;
    float gauge = 0;
    bool isRefused = false;
  };
  for (auto [pass, emblem, level, gauge, isRefused] :
       {Case{"season_1", SeasonPassProgress::SpriteNamePremium, /*the last*/ 30, 1},
        {"last_years", SeasonPassProgress::SpriteNameNormal},
        {"season_1", SeasonPassProgress::SpriteNameNormal, 2, 0, true}}) {
    SCOPED_TRACE(Format("{0} {1}", pass, isRefused).str());
    LapTally{
        .QuestNameText = "闘技大会", .SeasonPassAfterLevel = level, .SeasonPassGainedExp = 120, .SeasonPassId = pass}
        .Save(/*tellsScreens=*/false);
    Start();
    if (isRefused) BreakCall("season_pass/info");
    Touch("画面をタッチしてスタート");
    if (isRefused) Touch("OK");
    WaitForSummary();
    EXPECT_THAT(Texts(), Contains("+120"));
    EXPECT_EQ(app->stage.Get<AtlasImage>("_emblemImage").spriteName(), String(emblem));
    EXPECT_EQ(app->stage.Get<Slider>("_expBar").NormalizedValue(), gauge);
    Touch(CloseSummary);
    SettleAtHome();
  }
}

TEST_F(LapsRoad, TheBackKeyClosesAnAccessorysDetailBeforeTheSummary) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  QuestManager::CurrentOrNew();
  auto tally = New<LapTally>(LapTally{.QuestNameText = "草原のぷるり"});
  tally->AddReward({static_cast<std::uint32_t>(EnumItemType::ACCESSORY), "wolf_fang", 1}, LapRewardKind::RANDOM_DROP);
  Templates::Create<LapSummaryModal>(LapSummaryModal::PREFAB)->Open(tally);
  WaitFor(CloseSummary);
  app->stage.Wait(0.5);
  app->stage.Hold("AutoRewardModal/AccessoryThumbnail", 1);
  WaitFor("ThumbnailDetailModal/_buttonClose");
  app->stage.PressBack();
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("ThumbnailDetailModal"));
  EXPECT_TRUE(IsTouchable(CloseSummary));
  EXPECT_EQ(OpenList::Names(), "HomeScene AutoRewardModal");
  app->stage.PressBack();
  WaitUntil([&] { return !app->stage.IsShown(Summary); }, 5);
}

}  // namespace
}  // namespace velden
