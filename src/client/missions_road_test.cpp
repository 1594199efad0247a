// A seasoned player collects missions' rewards: on every tab, with a term that ends, and with servers that fail.
#include <gmock/gmock.h>

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/resource.h"
#include "basics/define.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/utility.h"
#include "client/testing/belongings.h"
#include "client/testing/quest_ways.h"
#include "engine/ui/input/button.h"
#include "frame/lists/list_cell.h"
#include "frame/lists/unloaded_list.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "home/missions/mission_detail_modal.h"
#include "home/missions/mission_list.h"
#include "home/missions/mission_screen.h"
#include "master/missions/missions.h"
#include "master/quests/quest_families.h"
#include "quest/lists/category_select_screen.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/roster.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/settlement.h"
#include "sound/audio.h"
#include "state/holdings.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/sort_filter_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class MissionsRoad : public QuestWays {
 protected:
  using enum EnumGameMissionType;

  void OpenMissions() {
    Touch("_missionButton");
    WaitFor("期間限定");
  }
  void StartAtMissions() {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    OpenMissions();
  }
  // The home screen opens a cleared mission by itself.
  void StartAtBeginnerMission(int number) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([&](SandboxPlayer& player) { sandbox::SetBeginnerMissionsReceived(player, number - 1); });
    EnterHome();
    WaitFor("受け取る");
  }
  GameObject& Row(int index) const {
    auto cells = app->stage.Find("_verticalController").GetInChildren<ListCell>();
    return (*std::ranges::find(cells, index, &ListCell::_dataIndex))->gameObject();
  }
  String TitleOf(int index) const { return app->stage.TextOf(*Row(index).FindDeep("_titleText")); }
  void TouchRow(int index, const char* button) {
    WaitFor("期間限定");
    app->stage.Step(2);
    app->stage.Tap(*Row(index).FindDeep(button));
  }
  void Challenge(int index, const char* title) {  // drags this row of the list into view, and touches it
    constexpr int RowsInView = 3, MostDrags = 12, Frames = 6;
    auto& list = app->stage.Get<MissionList>("_verticalController");
    app->stage.Step(2);
    for (int drag = 0; drag < MostDrags && list.FirstShownIndex() + RowsInView <= index; ++drag) {
      app->stage.Press(list);
      app->stage.Move({0, 200}, Frames);
      app->stage.Step(Frames);
      app->stage.Release();
      list.Get<ScrollRect>()->StopMovement();
    }
    app->stage.Wait(0.5);
    ASSERT_EQ(TitleOf(index), title);
    TouchRow(index, "_informationBtn");
    Touch("挑戦する");
  }
  void BackToMissions() {
    for (int press = 0; press < 6 && app->stage.world.activeScene().name != "GameMission"; ++press) {
      app->stage.PressBack();
      app->stage.Wait(1.5);
    }
    WaitFor("期間限定");
  }
  void Confirm() {
    Touch("OK");
    WaitFor("期間限定");
  }
  static constexpr auto Error = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})";
  void Break(const std::string& call) { app->server.On("api/game_mission/" + call, {.status = 400, .body = Error}); }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  bool IsReceived(EnumGameMissionType type, const char* id) {
    return sandbox::HasReceivedMission(app->server.game.player, type, id);
  }
  static std::uint32_t Bread() { return Holdings::GetItemAmount(EnumItemType::STAMINA, "stamina_bread"); }
};

TEST_F(MissionsRoad, OneIsReceivedAndThenAllOfATab) {
  StartAtMissions();
  Look("missions_daily");
  EXPECT_EQ(TitleOf(0), "今日もログイン");
  std::uint64_t hoursLeft = (sandbox::Current(sandbox::Period::DAY).end - sandbox::Now()) / 3600;
  EXPECT_THAT(Texts(), Contains(testing::StartsWith(Format("あと{0:00}:", hoursLeft).str())));
  std::uint32_t bread = Bread(), orbs = Holdings::AllOrbs();

  World::Current().FindOne<MissionScreen>()->DailyEndTime = 0;  // as if the day had turned meanwhile
  TouchRow(0, "_receiveBtn");
  WaitFor("OK");
  Look("missions_received");
  EXPECT_EQ(Bread(), bread + 1);
  EXPECT_TRUE(IsReceived(DAILY, "login"));
  Confirm();
  EXPECT_THAT(Texts(), Contains(testing::StartsWith(Format("あと{0:00}:", hoursLeft).str())));
  EXPECT_EQ(TitleOf(0), "クエストを3回クリア");

  Touch("ウィークリー");
  Look("missions_weekly");
  EXPECT_FALSE(app->stage.Get<Button>("_allReceiveBtn").interactable);

  Touch("通常");
  Look("missions_regular");
  EXPECT_THAT(Texts(), Not(Contains("第2章をクリア")));
  Touch("一括受け取り");
  Confirm();
  EXPECT_EQ(app->stage.TextOf("_bronzeNumText"), "×3");
  EXPECT_GE(Holdings::AllOrbs(), orbs + 80);
  EXPECT_EQ(TitleOf(0), "第2章をクリア");
  TouchRow(0, "_informationBtn");
  WaitFor("閉じる");
  Look("mission_detail_regular");
  EXPECT_FALSE(app->stage.IsShown("_challengeBtn"));
  Touch("閉じる");

  WaitFor("期間限定");
  app->stage.PressBack();
  WaitForScene("Home");
  EXPECT_EQ(VeldenManager::state->missions->summary->ReceivableCountsArray[0]->Count, 2u);
}

TEST_F(MissionsRoad, TheFifthTermIsReachedAlsoWhenAnotherHasEnded) {
  StartAtMissions();
  auto ended = New<CommonGameMissionTerm>("ended", 0u, 1u, 0u, Array<Ref<CommonGameMissionRecord>>::Empty());
  VeldenManager::state->missions->limitedMissions->LimitedMissionInfoList.Insert(0,
                                                                                 ended);  // the next list won't have it
  Touch("期間限定");
  Look("missions_limited");
  EXPECT_THAT(Texts(),
              IsSupersetOf({"旅立ち応援キャンペーン", "NEW", "あと9日", "2026/09/01 05:00 ～ 10/01 04:59 まで"}));
  EXPECT_TRUE(app->stage.IsShown("_rightBadge/_bgObject"));
  Touch("_limitedToggleRight");
  Touch("すくすく");
  Touch("一括受け取り");
  Confirm();
  Look("missions_limited_second_page");
  EXPECT_THAT(Texts(), Contains("タヴリンすくすく月間"));
  EXPECT_TRUE(IsReceived(LIMITED, "nest_login"));
  EXPECT_FALSE(IsReceived(LIMITED, "journey_level"));
  EXPECT_TRUE(app->stage.IsShown("_leftBadge/_bgObject"));

  VeldenManager::state->missions->limitedMissions->LimitedMissionInfoList[2]->End = Utility::GetServerTimeNow() - 1;
  Touch("_limitedToggleLeft");
  app->stage.Step();
  EXPECT_THAT(Texts(), Contains("すくすく")) << "takes the place of the one that has ended";
  Touch("風見祭");
  app->stage.Step();
  EXPECT_THAT(Texts(), Not(Contains("龍天災")));
  Touch("すくすく");
  EXPECT_THAT(Texts(), Contains("タヴリンすくすく月間"));
}

TEST_F(MissionsRoad, ScrollingAndNewMarksAreRememberedAndAChallengeLeadsToItsQuest) {
  StartAtMissions();
  Touch("期間限定");
  Touch("風見祭");
  app->stage.Step(2);
  app->stage.Drag("_verticalController", {0, 500});
  app->stage.Wait(2);
  EXPECT_THAT(Texts(), Not(Contains("★3アオイと風見祭を3回")));
  Touch("デイリー");
  Touch("期間限定");
  app->stage.Step(2);
  EXPECT_THAT(Texts(), Not(Contains("★3アオイと風見祭を3回")));

  Stop();
  Start();
  ArriveAtHome();
  OpenMissions();
  Touch("期間限定");
  Touch("風見祭");
  app->stage.Step(2);
  EXPECT_FALSE(Row(0).FindDeep("_newIcon")->activeSelf());
  TouchRow(0, "_informationBtn");
  WaitFor("挑戦する");
  Look("mission_detail");
  Touch("挑戦する");
  WaitForList();
  Look("mission_jump_group");
  EXPECT_TRUE(app->stage.IsShown("NodeSelect"));
  EXPECT_THAT(Texts(), Contains("羽を追いかけて"));
  BackToMissions();
  EXPECT_THAT(Texts(), Contains("風見祭のお楽しみ"));

  Challenge(6, "アオイかスズと「羽を追いかけて」3回");
  WaitForList();
  BackToMissions();
  EXPECT_THAT(Texts(), Contains("アオイかスズと「羽を追いかけて」3回")) << "the mission that he has taken up";
}

TEST_F(MissionsRoad, ChallengesLeadToTheMapTheDailyQuestsAndTheFriends) {
  StartAtMissions();
  Challenge(3, "修練を1回クリア");
  WaitForList();
  Look("mission_jump_daily");
  EXPECT_EQ(app->stage.Get<QuestListScreen>("CategorySelect").OpeningOnReturn().quest->tab,
            EnumQuestListTabType::DAILY);
  BackToMissions();

  Touch("ウィークリー");
  Challenge(0, "クエストを30回クリア");
  WaitForScene("QuestStorySelect");
  WaitFor("チャレンジ");
  BackToMissions();
  EXPECT_EQ(TitleOf(0), "クエストを30回クリア") << "the tab that was left";

  Touch("デイリー");
  Challenge(6, "いいねを1回贈る");
  WaitForScene("Menu");
  app->stage.Wait(2);
  EXPECT_THAT(Texts(), Contains("フレンド フォロー一覧"));
  EXPECT_FALSE(IsTouchable("_helpButton")) << "the friends stand in place of the menu";
}

TEST_F(MissionsRoad, ChallengesFindTheirNodesAlsoAfterAReward) {
  StartAtMissions();
  TouchRow(0, "_receiveBtn");
  Confirm();
  int fetches = CountCalls("api/user/resource");
  Touch("期間限定");
  Touch("風見祭");
  Challenge(5, "ミオと「羽を追いかけて」3回");
  WaitForList();
  Look("mission_jump_node");
  EXPECT_GT(CountCalls("api/user/resource"), fetches);
  EXPECT_TRUE(app->stage.IsShown("QuestSelect"));
  EXPECT_THAT(Texts(), Contains("羽を追いかけて"));

  Touch("_missionButton");
  WaitFor("期間限定");
  EXPECT_THAT(Texts(), Contains("風見祭のお楽しみ"));

  Touch("龍天災");
  Challenge(3, "レンと「うろこ拾い」を5回");
  WaitUntil([] { return QuestManager::Current() && QuestManager::Current()->QuestId == "dragon_awake_shed"; });
  EXPECT_EQ(QuestManager::Current()->QuestCategory, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST);
  EXPECT_EQ(QuestManager::Current()->QuestNodeId, "dragon_awake");
}

TEST_F(MissionsRoad, NoChallengeLeadsToAClosedMode) {
  using enum EnumGameMissionJumpSceneType;
  StartAtMissions();
  std::uint64_t& end = BattleArenaCommon::ListedTournament()->NodeInfo->EndDate;
  std::uint64_t before = std::exchange(end, Utility::GetServerTimeNow() - 1);
  EXPECT_TRUE(BattleArenaCommon::IsHeld());
  EXPECT_FALSE(MissionDetailModal::CanJump(QUEST_BATTLE_ARENA)) << "only its results are left";
  end = before;
  for (auto [jump, key] : {std::pair{TOWER, Common::Define::TowerContentOpenKey},
                           {QUEST_BATTLE_ARENA, Common::Define::BattleArenaContentOpenKey},
                           {DRAGON_HEAVEN_DISASTER, Common::Define::DisasterContentOpenKey}}) {
    EXPECT_TRUE(MissionDetailModal::CanJump(jump)) << key;
    VeldenManager::state->contentRelease.Remove(key);
    EXPECT_FALSE(MissionDetailModal::CanJump(jump)) << key;
  }
}

TEST_F(MissionsRoad, AChallengeBehindALockedDoorTellsWhatOpensIt) {
  StartAtMissions();
  VeldenManager::state->contentRelease.Remove("デイリークエスト");
  Challenge(3, "修練を1回クリア");
  WaitFor("解放条件");
  Look("mission_jump_locked");
  Touch("OK");
  WaitFor("挑戦する");
  EXPECT_EQ(app->stage.world.activeScene().name, "GameMission");

  VeldenManager::state->contentRelease["デイリークエスト"] = 0;  // open, and not yet announced
  Touch("挑戦する");
  WaitFor("デイリークエスト解放！");
  Touch("はい");
  WaitForList();
  EXPECT_TRUE(app->stage.IsShown("CategorySelect"));
}

TEST_F(MissionsRoad, ATermThatEndsOnTheOpenScreenPaysNothing) {
  StartAtMissions();
  Touch("期間限定");
  Touch("_limitedToggleRight");
  Touch("すくすく");
  for (auto& term : VeldenManager::state->missions->limitedMissions->LimitedMissionInfoList)
    term->End = Utility::GetServerTimeNow() - 1;
  TouchRow(0, "_receiveBtn");
  WaitFor("閉じる");
  EXPECT_THAT(Texts(), Contains("期間が終了しました。"));
  Touch("閉じる");
  WaitFor("期間限定");
  EXPECT_EQ(CountCalls("api/game_mission/receive"), 0);
}

TEST_F(MissionsRoad, AChallengeLeadsWhereItSaysWhateverWasOpenBefore) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  ForgetStoryNews();
  OpenMissions();
  Touch("期間限定");
  Touch("風見祭");
  Challenge(5, "ミオと「羽を追いかけて」3回");  // an event's node, though a chapter waits to be announced
  WaitForList();
  EXPECT_THAT(Texts(), Contains("羽を追いかけて"));

  Touch("_missionButton");
  WaitFor("期間限定");
  Touch("ウィークリー");
  Challenge(0, "クエストを30回クリア");  // the story's map, though the event's list has led to the missions
  WaitUntil([&] { return app->stage.IsShown("ChapterGlow"); });
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(testing::HasSubstr("章が解放されました。")));
}

TEST_F(MissionsRoad, ABeginnersChallengeOpensItsQuest) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    sandbox::SetBeginnerMissionsReceived(player, 27);
    for (const char* id : {"第1章_バトルクエスト_1_H", "第1章_バトルクエスト_2_H"})
      sandbox::SettleWin(player, *QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest(id),
                         {.party = player.parties[0]});
  });
  EnterHome();
  Touch("挑戦する");
  WaitForScene("QuestStorySelect");
  WaitUntil([&] { return app->stage.IsShown("BattleQuestDetail"); });
  Look("mission_jump_quest");
  EXPECT_EQ(QuestManager::Current()->QuestId, "第1章_バトルクエスト_3_H");
}

TEST_F(MissionsRoad, EachBeginnersMissionFitsItsWindowWithItsHint) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  for (auto& mission : MasterGameMissionBeginner::Instance().Records()) {
    if (!IsId(mission.Id)) continue;
    auto record = New<CommonGameMissionRecord>(CommonGameMissionRecord{
        .Id = mission.Id, .ValueMax = 1, .RewardListArray = Array<Ref<CommonAllItem>>::Empty()});
    StartedTask detail = FooterMenu::Instance()->StartTask(MissionDetailModal::Open(BEGINNER, record).IgnoringResult());
    WaitFor("閉じる");
    Look(Format("mission_beginner_{0}", mission.SortNumber).str());
    Touch("閉じる");
    WaitUntil([&] { return detail.IsOver(); });
  }
}

TEST_F(MissionsRoad, AnOpenerNamesTheFirstTermAndAStoredFilterLimitsWhatIsReceived) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto setting = New<SortFilterSettingData>();
  setting->_filterList = {New<FilterData>("全て表示", false), New<FilterData>("未達成", true)};
  SortFilterManager::Instance()->SetSettingData(KeptSorting::SELECT_GAME_MISSION, setting);
  LoadScene(nullptr, "GameMission", {.selected = "nest"});
  WaitFor("期間限定");
  EXPECT_THAT(Texts(), IsSupersetOf({"すくすく", "タヴリンすくすく月間"}));

  Touch("通常");
  EXPECT_EQ(TitleOf(0), "総戦力を50,000に");
  Touch("一括受け取り");
  WaitUntil([&] { return CountCalls("api/game_mission/list_category") == 1; });
  WaitFor("通常");
  EXPECT_FALSE(IsReceived(REGULAR, "chapter_1"));
}

TEST_F(MissionsRoad, WhereNothingHasComeNoWindowTellsOfIt) {
  StartAtMissions();
  Touch("期間限定");
  app->server.On("api/game_mission/receive_multi",
                 {.body = Encode(New<OutputGameMissionReceive>(
                      OutputGameMissionReceive{Array<Ref<CommonGameMissionReward>>::Empty()}))});
  Touch("一括受け取り");
  WaitUntil([&] { return CountCalls("api/game_mission/receive_multi") == 1; });
  app->stage.Wait(2);
  EXPECT_FALSE(app->stage.IsShown("アイテム獲得"));
}

TEST_F(MissionsRoad, AFailureNeitherShowsOldRewardsNorOffersAMissionTwice) {
  StartAtMissions();
  Break("list");
  TouchRow(0, "_receiveBtn");
  WaitUntil(Popup::IsAnyOpen);
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("アイテム獲得") && !Popup::IsAnyOpen(); });
  Confirm();
  EXPECT_EQ(TitleOf(0), "クエストを3回クリア");

  Break("receive");
  TouchRow(0, "_receiveBtn");
  Confirm();
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("アイテム獲得"));
  EXPECT_EQ(TitleOf(0), "クエストを3回クリア");
}

TEST_F(MissionsRoad, MissionsThatDidNotComeAreNotSaidToBeNone) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  BreakCall("game_mission/list");
  Touch("_missionButton");
  Touch("OK");
  WaitFor("期間限定");
  EXPECT_THAT(app->stage.Texts(), Contains(UnloadedListText));
  EXPECT_FALSE(app->stage.IsShown("ミッションはありません"));
  MendCall("game_mission/list");

  app->stage.PressBack();
  SettleAtHome();
  OpenMissions();
  EXPECT_FALSE(app->stage.IsShown(UnloadedListText));
}

TEST_F(MissionsRoad, ARewardThatDoesNotFitIsSaidToLieInThePresentBox) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.Give({{EnumItemType::STAMINA, "stamina_bread", 999},
                 sandbox::Kurel(RoomFor(player, EnumItemType::CURRENCY, sandbox::Kurel(1).id) - 1)});
    sandbox::RiderOf(player, "rider_aoi").trust = 10;  // a mission that gives an emblem
  });
  ArriveAtHome();
  OpenMissions();
  TouchRow(0, "_receiveBtn");
  WaitFor("OK");
  Look("missions_received_in_presents");
  auto tellsOfPresents = Contains(testing::HasSubstr("プレゼントボックスに送られました。"));
  EXPECT_THAT(Texts(), tellsOfPresents);
  Confirm();

  Touch("通常");
  Touch("一括受け取り");
  WaitFor("OK");
  Look("missions_received_with_emblem");
  EXPECT_TRUE(IsReceived(REGULAR, "aoi_trust"));
  EXPECT_THAT(Texts(), Not(tellsOfPresents)) << "all of it has come";

  Confirm();
  Touch("デイリー");
  LoseAnswerAndCancel("game_mission/receive_multi", [this] { Touch("一括受け取り"); });
  EXPECT_THAT(Texts(), tellsOfPresents) << "though the answer was lost";

  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.Give({{EnumItemType::ACCESSORY, "red_scarf", 200}});
    sandbox::SetBeginnerMissionsReceived(player, 17);  // the next one gives an accessory
  });
  EnterHome();
  Touch("受け取る");
  WaitFor("次へ");
  EXPECT_THAT(Texts(), tellsOfPresents);
}

TEST_F(MissionsRoad, ARewardWhoseAnswerWasLostIsShownAllTheSame) {
  constexpr auto Call = "game_mission/receive";
  StartAtMissions();
  LoseAnswerAndCancel(Call, [this] { TouchRow(0, "_receiveBtn"); });
  Confirm();
  EXPECT_EQ(TitleOf(0), "クエストを3回クリア");
  LoseAnswerAndCancel("game_mission/receive_multi", [this] { Touch("一括受け取り"); });
  Confirm();
  EXPECT_FALSE(IsTouchable("一括受け取り"));
  app->stage.PressBack();
  SettleAtHome();
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  StartAtBeginnerMission(9);
  LoseAnswerAndCancel(Call, [this] { Touch("受け取る"); });
  Touch("次へ");
  WaitFor("受け取る");  // the next one is done as well
  EXPECT_EQ(app->stage.TextOf("_beginnerMissionTxt"), "灰色の森へ");
}

TEST_F(MissionsRoad, ABeginnerSeesAllRewardsAndOpensTheQuestOrders) {
  StartAtBeginnerMission(23);
  Look("beginner_mission_cleared");
  Touch("報酬一覧");
  WaitFor("閉じる");
  Look("beginner_rewards");
  EXPECT_THAT(Texts(), IsSupersetOf({"23. ひとつ上の強さ　　達成報酬", "CLEAR!"}));
  Touch("閉じる");

  std::uint32_t books = Holdings::GetItemAmount(EnumItemType::MISC, "rider_book");
  Touch("受け取る");
  Touch("次へ");
  WaitFor("いいえ");
  Look("beginner_orders_opened");
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::MISC, "rider_book"), books + 30);
  Touch("いいえ");
  WaitUntil([this] { return app->stage.IsShown("街からの注文"); });
  app->stage.Wait(0.5);
  Look("beginner_mission");
  EXPECT_EQ(app->stage.TextOf("_moleculeText"), "24");
  Touch("閉じる");
  WaitFor("_beginnerMissionBtn");
  EXPECT_EQ(OpenList::Names(), "HomeScene");
}

TEST_F(MissionsRoad, TheQuestOrdersOpenAlsoWhenTheAnswerWasLost) {
  StartAtBeginnerMission(23);
  LoseAnswerAndCancel("game_mission/receive", [this] { Touch("受け取る"); });
  Touch("次へ");
  WaitFor("いいえ");
  EXPECT_THAT(Texts(), Contains("クエストオーダー解放！"));
  Touch("いいえ");
  Touch("閉じる");
  WaitFor("_questOrderButton");
}

TEST_F(MissionsRoad, WhatTheTutorialHasFinishedIsReceivedAtOnce) {
  StartAs([] { return PlayerAtTutorialStep(TutorialComplete); });
  EnterHome();
  constexpr auto Call = "api/game_mission/receive";
  int calls = 0;
  app->server.On(Call, [&](const FakeCall& sent) {
    return ++calls == 2 ? FakeAnswer{.status = 400, .body = Error} : app->server.Answer(sent);
  });
  Touch("初心者\nミッションへ");
  Touch("受け取る");
  Touch("OK");  // the second was refused
  Touch("次へ");
  WaitFor("受け取る");
  EXPECT_EQ(app->stage.TextOf("_moleculeText"), "2");
  EXPECT_TRUE(IsReceived(BEGINNER, "初心者用ミッション1"));

  Touch("受け取る");
  WaitFor("次へ");
  Look("beginner_missions_received");
  String told = app->stage.TextOf("_messageText");
  for (const char* mission : {"初心者用ミッション2", "初心者用ミッション3"})
    EXPECT_TRUE(told.Contains(MasterGameMissionBeginner::Instance().Get(mission)->DisplayName.view())) << mission;
  Touch("次へ");
  WaitFor("挑戦する");
  EXPECT_EQ(app->stage.TextOf("_moleculeText"), "4");
  EXPECT_TRUE(IsReceived(BEGINNER, "初心者用ミッション3"));
  EXPECT_EQ(calls, 4);
}

TEST_F(MissionsRoad, TheLastBeginnerMissionEndsTheChainAlsoAfterAFailure) {
  StartAtBeginnerMission(40);
  Break("receive");
  Touch("受け取る");
  Touch("OK");
  app->server.On("api/game_mission/receive", [this](const FakeCall& sent) { return app->server.Answer(sent); });
  Touch("_beginnerMissionBtn");
  Touch("受け取る");
  Touch("OK");
  WaitFor("閉じる");
  Look("beginner_all_clear");
  auto mixer = Audio::GetAudioMixerManager();
  const AudioMixerSnapshot* quietVoices = mixer->CurrentSnapshot();
  Touch("閉じる");
  WaitFor("_missionButton");
  WaitUntil([&] { return mixer->CurrentSnapshot() != quietVoices; });
  EXPECT_TRUE(IsReceived(BEGINNER, "初心者用ミッション40"));
  EXPECT_FALSE(app->stage.IsShown("_beginnerMissionBtn"));
}

TEST_F(MissionsRoad, ABeginnerMissionWhoseRefreshFailedIsGoneOnTheNextArrival) {
  StartAtBeginnerMission(40);
  BreakCall("user/resource");
  Touch("受け取る");
  Touch("OK");
  Touch("次へ");
  Touch("閉じる");
  MendCall("user/resource");
  Touch("_presentButton");
  WaitFor("受け取り履歴");
  Touch("_backButton");
  SettleAtHome();
  WaitUntil([&] { return !app->stage.IsShown("_beginnerMissionBtn"); }, 5);
}

}  // namespace
}  // namespace velden
