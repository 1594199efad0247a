// The screens around the climb: stamina, the exploration team, the menu and the rankings.
#include <gmock/gmock.h>

#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "basics/utility.h"
#include "client/testing/road.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "engine/app/finder.h"
#include "frame/input/input_locks.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_opening.h"
#include "master/enums/items.h"
#include "master/tower/towers.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/server_side.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/modes/tower_stats.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class TowerMenuRoad : public Road {
 protected:
  void EnterTower() {
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
  }
  void StartInTower(std::uint32_t floor, const std::function<void(SandboxPlayer&, sandbox::TowerRun&)>& change = {}) {
    StartAs([&] {
      SandboxPlayer who = PlayerInTower(floor);
      if (change) change(who, *who.towers[0]);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    EnterTower();
    WaitUntilReady();
  }
  void WaitUntilReady() {
    WaitUntil([this] { return IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton"); });
    EXPECT_FALSE(TouchCover::IsUp());
  }
  void OpenMenuOfTower() {
    Touch("ClimbHome/_menuButton");
    WaitFor("_closeButton");
    app->stage.Wait(0.3);
  }
  // On the servers and in the client.
  void MoveTo(std::uint32_t floor) {
    sandbox::MoveTo(*app->server.game.player.towers[0], floor);
    TowerCommon::state->Floor = floor;
  }
  void OpenRanking() {
    LoadScene(nullptr, "TowerRanking");
    app->stage.Wait(1);
    WaitForScene("TowerRanking");
    WaitFor("_rankingReward");
  }
  std::uint32_t StaminaOnServer() {
    return sandbox::StaminaNow(*app->server.game.player.towers[0]->exploration).amount;
  }
  std::uint32_t Teas() { return app->server.game.player.AmountOf(EnumItemType::TOWER_STAMINA, "climbers_tea"); }
  void TouchItemLine() {
    WaitFor("_itemUseButton");
    app->stage.Tap(*FindShown(app->stage.world, "_itemUseButton")[1]);
  }  // its line is below that of the likes
  String Text(const char* name) const { return app->stage.TextOf(name); }
};

// ---- stamina

TEST_F(TowerMenuRoad, TeasAndOrbsRecoverTheExploration) {
  StartInTower(12, [](auto&, auto& run) { run.exploration->amount = 20; });
  std::uint32_t teas = Teas(), orbs = Holdings::AllOrbs();
  Touch("_towerBreakPowerRecoveryButton");
  WaitFor("_orbUseButton");
  Look("tower_stamina_list");
  Touch("_howToButton");
  WaitFor("探索スタミナ");
  Touch("PopupWithImage/_buttonClose");
  WaitUntil([this] { return !app->stage.IsShown("PopupWithImage"); });
  TouchItemLine();
  for (int more = 0; more < 4; ++more) Touch("_plusButton");
  EXPECT_EQ(Text("_afterStaminaText"), "270");
  Look("tower_stamina_tea");
  Touch("_useButton");
  WaitUntil([&] { return app->stage.IsShown("探索スタミナを250回復しました。"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(StaminaOnServer(), 270u);
  EXPECT_EQ(Teas(), teas - 5);

  Touch("_orbUseButton");
  WaitFor("_useButton");
  Look("tower_stamina_orbs");
  Touch("_useButton");
  WaitUntil([&] { return app->stage.IsShown("探索スタミナを100回復しました。"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 370u);
  EXPECT_EQ(StaminaOnServer(), 370u);
  EXPECT_LT(Holdings::AllOrbs(), orbs);
  app->stage.PressBack();
  WaitUntilReady();
}

TEST_F(TowerMenuRoad, ARefusalCostsNothingAndAFailedRefreshIsNotPaidTwice) {
  StartInTower(12, [](auto&, auto& run) { run.exploration->amount = run.raids->amount = 20; });
  std::uint32_t teas = Teas();
  Touch("_towerBreakPowerRecoveryButton");
  WaitFor("_orbUseButton");
  BreakCall("tower/stamina/use");
  TouchItemLine();
  Touch("_useButton");
  Touch("OK");
  WaitFor("キャンセル");
  EXPECT_EQ(StaminaOnServer(), 20u);
  MendCall("tower/stamina/use");
  BreakCall("user/resource");
  Touch("_useButton");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("探索スタミナ回復完了"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_FALSE(app->stage.IsShown("キャンセル"));
  EXPECT_EQ(Teas(), teas - 1);
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 70u);
  app->stage.PressBack();
  WaitUntilReady();

  Templates::Create<GuardianStaminaRecoveryModal>(GuardianStaminaRecoveryModal::PREFAB)->Open();
  WaitFor("_orbUseButton");
  Look("raid_stamina_list");
  BreakCall("raid/stamina/buy");
  Touch("_orbUseButton");
  Touch("_useButton");
  Touch("OK");
  WaitFor("キャンセル");
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 20u);
  MendCall("raid/stamina/buy");
  Touch("_useButton");
  Touch("OK");  // only the refresh has failed
  WaitUntil([&] { return app->stage.IsShown("守護竜戦スタミナ回復完了"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 20 + TowerCommon::state->RaidStaminaMax);
  EXPECT_EQ(CountCalls("api/raid/stamina/buy"), 2);

  std::uint32_t raids = TowerStaminaClock::RaidStaminaNow();
  BreakCall("raid/stamina/use");
  TouchItemLine();
  Touch("_useButton");
  Touch("OK");
  WaitFor("キャンセル");
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), raids);
  MendCall("raid/stamina/use");
  Touch("_useButton");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("守護竜戦スタミナを50回復しました。"); });
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), raids + 50);
}

TEST_F(TowerMenuRoad, OrbsWhoseAnswerIsLostArePaidOnce) {
  StartInTower(12, [](auto&, auto& run) { run.exploration->amount = 20; });
  std::uint32_t orbs = Holdings::AllOrbs();
  int lost = 0;
  app->server.On("api/tower/stamina/buy", [&](const FakeCall& sent) {
    FakeAnswer answer = app->server.Answer(sent);
    if (!lost++) answer.fault = FakeAnswer::DROPPED;
    return answer;
  });
  Touch("_towerBreakPowerRecoveryButton");
  Touch("_orbUseButton");
  Touch("_useButton");
  WaitUntil([this] {
    if (IsTouchable("リトライ")) app->stage.Tap("リトライ");
    return app->stage.IsShown("探索スタミナを100回復しました。");
  });
  EXPECT_EQ(CountCalls("api/tower/stamina/buy"), 2);
  EXPECT_EQ(StaminaOnServer(), 120u);
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 120u);
  EXPECT_EQ(Holdings::AllOrbs(), orbs - 50);

  Touch("OK");
  Touch("_orbUseButton");
  LoseAnswerAndCancel("tower/stamina/buy", [this] { Touch("_useButton"); });
  EXPECT_TRUE(app->stage.IsShown("探索スタミナを100回復しました。"));
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 220u);
  EXPECT_EQ(Holdings::AllOrbs(), orbs - 100);
}

// ---- the exploration team

TEST_F(TowerMenuRoad, WhoGrowsATagOfTheTeamReturnsToIt) {
  StartInTower(12);
  Touch("_towerPartyButton");
  WaitFor("_howToButton");
  Look("tower_team");
  const TowerState& tower = *TowerCommon::state;
  EXPECT_EQ(Text("_tagNumText"), Format("{0}/{0}", tower.MaxTagNum));
  EXPECT_EQ(Text("_infoController/_combatPowerText"), ToText(TowerStats::ExplorationPower()));
  for (const char* info : {"_regularTagBonusInfoButton", "_typeBonusInfoButton"}) {
    Touch(info);
    Touch("閉じる");
    WaitUntil([] { return !Popup::IsAnyOpen(); });
  }

  app->stage.Drag("_tagListController", {0, 1600});
  app->stage.Wait(1);
  Look("tower_team_substitutes");
  auto cards = FindShown(app->stage.world, "_buildupButton");
  GameObject& card = *cards[cards.size() / 2];
  String grown = app->stage.TextOf(*card.parent()->parent()->FindDeep("_nameText"));
  app->stage.Tap(card);
  Touch("_buildUpRiderButton");
  WaitForScene("Buildup");
  app->stage.Wait(2);
  WaitUntil([this] {
    if (app->stage.world.activeScene().name == "Buildup") app->stage.PressBack();
    return app->stage.world.activeScene().name == "Tower";
  });
  WaitFor("_infoController");
  app->stage.Wait(1);
  EXPECT_TRUE(app->stage.IsShown(grown)) << grown.str();
  Look("tower_team_again");
  app->stage.PressBack();
  WaitUntilReady();
}

TEST_F(TowerMenuRoad, ATagThatHasLeftTheRosterStillCounts) {
  StartInTower(12);
  TowerState& tower = *TowerCommon::state;
  tower.RegularTagList[0]->TavrinId = tower.RegularTagList[1]->TavrinId;  // another rider's
  tower.SpecialRegularTagList.Clear();
  tower.RecomCombatPower = 1'000'000;
  Touch("_towerPartyButton");
  WaitFor("_howToButton");
  Look("tower_team_weak");
  EXPECT_TRUE(app->stage.IsShown("_blockRecommendedPowerLow"));
  EXPECT_EQ(Text("_infoController/_combatPowerText"), ToText(TowerStats::ExplorationPower()));
  EXPECT_EQ(Text("_tagNumText"), "3/3");
  auto numbers = FindShown(app->stage.world, "_regularIndexText");
  ASSERT_FALSE(numbers.empty());
  EXPECT_EQ(app->stage.TextOf(*numbers[0]), "通常枠 2") << "the others keep their places";
}

TEST_F(TowerMenuRoad, AGrownTeamIsToldOnce) {
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited([](auto& shown) { shown.MaxRegularTagNum = 1; });
  ArriveAtHome();
  EnterTower();
  WaitFor("探索隊タッグ増加");
  Look("tower_team_grown");
  EXPECT_EQ(Text("_beforeMaxTagNumText"), "1");
  EXPECT_EQ(Text("_afterCombatPowerText"), ToText(TowerStats::ExplorationPower()));
  Touch("閉じる");
  WaitUntilReady();
  EXPECT_EQ(TowerLocalData::Load().MaxRegularTagNum, TowerCommon::state->MaxTagNum);
}

TEST_F(TowerMenuRoad, OnANewDeviceTheArmbandsAreNoNews) {
  StartAs([] {
    SandboxPlayer who = PlayerInTower(12);
    sandbox::ServerSide side;
    who.Give({{EnumItemType::TOWER_REGULAR_TAG_UP, "explorer_armband", 3}});
    return who;
  });
  MarkTowerAsVisited([](auto& shown) { shown.OpeningSeenTowerId = ""; });  // its story has just been read
  ArriveAtHome();
  EnterTower();
  WaitUntilReady();
  EXPECT_EQ(TowerCommon::state->MaxTagNum, 6u);

  app->server.game.Change(
      [](SandboxPlayer& who) { who.Give({{EnumItemType::TOWER_REGULAR_TAG_UP, "explorer_armband", 1}}); });
  LoadScene(nullptr, "Tower");
  WaitFor("探索隊タッグ増加");
  EXPECT_EQ(Text("_beforeMaxTagNumText"), "6");
}

// A night passes on the exploration team's screen.
TEST_F(TowerMenuRoad, LoansAreThankedForOnceADay) {
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited([](auto& shown) { shown.SupportRewardCheckTime = 0; });
  ArriveAtHome();
  EnterTower();
  WaitFor("貸し出しのお礼");
  Touch("閉じる");
  WaitUntilReady();
  LoadScene(nullptr, "Tower", {.page = ScenePage::TOWER_TEAM, .party = EditorPlace{}});
  WaitFor("_infoController");
  app->stage.Wait(1);
  app->stage.world.startedAt += static_cast<std::int64_t>(sandbox::Day) * 1000;
  app->stage.PressBack();
  WaitUntilReady();
  EXPECT_TRUE(TowerSchedule::IsSupportRewardDue()) << "those of the new day are still to come";
}

// ---- the buttons around the lantern, the menu, and what they lead to

TEST_F(TowerMenuRoad, WhatTheClimbOpensCloses) {
  StartInTower(12);
  for (const char* door : {"_towerFloorRewardButton", "_storyButton", "_shopButton", "_protectionListButton"}) {
    SCOPED_TRACE(door);
    Touch((std::string("ClimbHome/") + door).c_str());
    WaitUntil([this] { return !IsTouchable("_crossingButton") && !TouchCover::IsUp(); });
    app->stage.Wait(0.5);
    EXPECT_NE(app->stage.world.activeScene().name, "Shop");
    app->stage.PressBack();
    WaitUntilReady();
  }
  Touch("ClimbHome/_rankingButton");
  WaitForScene("TowerRanking");
  WaitFor("_rankingReward");
  app->stage.PressBack();
  WaitForScene("Tower");
  WaitUntilReady();
}

TEST_F(TowerMenuRoad, AllBlessingsThatWereFoundAreListed) {
  StartInTower(12, [](SandboxPlayer& who, auto&) {
    sandbox::ServerSide side;
    for (auto kind : {"bless_torch", "bless_star", "bless_arrow", "bless_compass"})
      who.Give({{EnumItemType::TOWER_BLESS, kind, 2}});
  });
  Touch("ClimbHome/_protectionListButton");
  WaitFor("白星の護符");
  Look("tower_blessings");
  EXPECT_TRUE(app->stage.IsShown("遠矢の護符"));
  EXPECT_TRUE(app->stage.IsShown("羅針盤の護符")) << "which helps the climb";
  EXPECT_FALSE(app->stage.IsShown("灯火の護符")) << "it stands above them";
  Touch("閉じる");
  WaitUntilReady();
}

TEST_F(TowerMenuRoad, TheMenuLeadsEverywhereAndClosesByAnyMeans) {
  StartInTower(12, [](auto& who, auto& run) {
    run.defeatPoints = 3600;
    sandbox::ServerSide side;
    NoteDeed(who, sandbox::Deed::TOWER_DEFEAT_RAID_BOSS);
  });
  OpenMenuOfTower();
  Look("tower_menu");
  EXPECT_TRUE(app->stage.IsShown("TowerMenu/_missionButton/_infoController")) << "the mark on the menu led here";
  EXPECT_FALSE(app->stage.IsShown("TowerMenu/_shopButton"));
  for (const char* way : {"_menuBlock/_closeButton", "back"}) {
    std::string_view(way) == "back" ? app->stage.PressBack() : app->stage.Tap(way);
    WaitUntilReady();
    OpenMenuOfTower();
  }
  Touch("_floorRewardButton");
  WaitFor("_myTowerLevel");
  Touch("閉じる");
  WaitUntilReady();

  // Without an answer, the last known points are shown: none.
  BreakCall("tower/ranking/defeat/my_rank");
  OpenMenuOfTower();
  Touch("_defeatPtMissionButton");
  Touch("OK");
  WaitFor("_currentDefeatPtText");
  EXPECT_EQ(Text("_currentDefeatPtText/value"), "0");
  Look("tower_defeat_missions_none");
  Touch("閉じる");
  WaitUntilReady();
  MendCall("tower/ranking/defeat/my_rank");
  OpenMenuOfTower();
  Touch("_defeatPtMissionButton");
  WaitFor("_currentDefeatPtText");
  EXPECT_EQ(Text("_currentDefeatPtText/value"), "3600");
  Look("tower_defeat_missions");
  EXPECT_TRUE(IsTouchable("討伐ptを5000pt獲得"));  // the next goal, over the last that was reached
  EXPECT_TRUE(IsTouchable("討伐ptを3500pt獲得"));
  app->stage.PressBack();
  WaitUntilReady();

  for (auto [button, scene] : {std::pair("_missionButton", "GameMission"), {"_gachaButton", "Gacha"}}) {
    OpenMenuOfTower();
    Touch(button);
    WaitForScene(scene);
    app->stage.Wait(1);
    if (std::string_view(scene) == "Gacha") EXPECT_TRUE(app->stage.IsShown("星見のガチャ"));
    app->stage.PressBack();
    WaitForScene("Tower");
    WaitUntilReady();
  }
  OpenMenuOfTower();
  Touch("_friendButton");
  WaitForScene("TowerLog");
}

// ---- the rankings

TEST_F(TowerMenuRoad, TheRankingTellsPlacesOnceTheTopIsReached) {
  StartInTower(12, [](auto&, auto& run) { run.defeatPoints = 3600; });
  BreakCall("tower/ranking/defeat/my_rank");
  OpenMenuOfTower();
  Touch("_rankingButton");
  Touch("OK");  // it leads back
  MendCall("tower/ranking/defeat/my_rank");
  WaitForScene("Tower");
  WaitUntilReady();
  OpenMenuOfTower();
  Touch("_rankingButton");
  WaitForScene("TowerRanking");
  WaitFor("_rankingReward");
  Look("tower_ranking_below_the_top");
  EXPECT_EQ(Text("_myScore/value"), "3600");
  EXPECT_FALSE(app->stage.IsShown("_playerRankObject"));

  MoveTo(101);
  OpenRanking();
  Look("tower_ranking");
  EXPECT_TRUE(app->stage.IsShown("_playerRankObject"));
  EXPECT_EQ(Text("_playerRankingClassText"), "草の守り手");
  Touch("_rankingReward");
  WaitFor("DefeatRewards");
  app->stage.Wait(0.5);
  Look("tower_ranking_rewards");
  EXPECT_TRUE(app->stage.IsShown("星の守り手　上位1%報酬"));
  app->stage.PressBack();
  WaitFor("_rankingReward");

  app->server.game.player.towers[0]->defeatPoints = 0;  // nobody is ranked without points
  OpenRanking();
  Look("tower_ranking_unranked");
  EXPECT_TRUE(app->stage.IsShown("_noScore"));
  Touch("_rankingReward");
  WaitFor("DefeatRewards");
  EXPECT_FALSE(app->stage.IsShown("_imgFocus"));
  app->stage.PressBack();
  WaitFor("_rankingReward");

  app->server.game.player.towers[0]->defeatPoints = 4'000'000;
  EXPECT_TRUE(app->stage.IsShown("_detailButton"));
  MasterTower::Instance().Get("hoshimi")->PopImagePath1 = "";  // the tower has no help
  OpenRanking();
  EXPECT_FALSE(app->stage.IsShown("_detailButton"));
  Look("tower_ranking_best");
  EXPECT_EQ(Text("_scoreDiff/value"), "0");
  EXPECT_FALSE(app->stage.IsShown("_targetRankObject"));
}

TEST_F(TowerMenuRoad, AfterItsEndPlacesAreCountedAndThenTold) {
  StartInTower(101, [](auto&, auto& run) { run.defeatPoints = 30'000; });
  auto tower = MasterTower::Instance().Get("hoshimi");
  tower->End = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - 60);
  OpenRanking();
  Look("tower_ranking_counting");
  EXPECT_FALSE(app->stage.IsShown("_towerRankingPyramidView"));
  tower->End = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - 1900);
  OpenRanking();
  Look("tower_ranking_final");
  EXPECT_TRUE(app->stage.IsShown("最終結果"));
  EXPECT_TRUE(TowerLocalData::Load().HasSeenEndRanking);
  EXPECT_FALSE(app->stage.IsShown("_hiddenNews"));
  Touch("_followUser");
  WaitForScene("TowerLog");
  WaitFor("_storyButton");

  // The home screen also thanks for yesterday's loans, once it is in sight.
  TowerLocalData shown = TowerLocalData::Load();
  shown.SupportRewardCheckTime = 0;
  shown.Save();
  LoadScene(nullptr, "Home");
  app->stage.Wait(1);
  SettleAtHome();
  for (const char* broken : {"tower/resource", "tower/rental_party/reward", "tower/ranking/defeat/my_rank"}) {
    BreakCall(broken);
    Touch("_towerRaidButtonForHome");
    Touch("OK");  // it leads back
    MendCall(broken);
    WaitForScene("Home");
    SettleAtHome();
  }
  EnterTower();
  WaitFor("貸し出しのお礼");
  Look("tower_ranking_final_thanks");
  Touch("閉じる");
  WaitFor("_followUser");
  EXPECT_TRUE(app->stage.IsShown("最終結果"));
  EXPECT_GT(TowerLocalData::Load().SupportRewardCheckTime, 0u);
}

TEST_F(TowerMenuRoad, TheFirstClimbersAreListed) {
  StartInTower(12);
  BreakCall("tower/top_climber");
  OpenMenuOfTower();
  Touch("_topClimberRankingButton");
  Touch("OK");
  WaitUntilReady();
  MendCall("tower/top_climber");
  OpenMenuOfTower();
  Touch("_topClimberRankingButton");
  WaitFor("_ownRankButton");
  Look("tower_climbers");
  EXPECT_EQ(Text("_rankInNumText"), "37/100");
  EXPECT_TRUE(app->stage.IsShown("まだ塔の頂に着いていません"));
  for (int place : {0, 2, 3}) {  // the tables don't know the third's emblem, nor the fourth's tag
    app->stage.Tap(*FindShown(app->stage.world, "_profileButton")[place]);
    WaitFor("_closeButton");
    Touch("_closeButton");
    WaitFor("_ownRankButton");
  }
  Touch("_ownRankButton");
  WaitFor("最速ランキング報酬");
  Look("tower_climbers_rewards");
  Touch("閉じる");
  WaitFor("_ownRankButton");
  app->stage.Drag("_verticalController", {0, 3000});
  Touch("閉じる");
  WaitUntilReady();

  MoveTo(101);
  bool isNobodyThere = true;
  app->server.On("api/tower/top_climber", [&](const FakeCall& sent) {
    using None = Array<Ref<CommonTowerTopClimber>>;
    return isNobodyThere ? FakeAnswer{.body = Encode(New<OutputTowerTopClimber>(None::Empty(), None::Empty()))}
                         : app->server.Answer(sent);
  });
  OpenMenuOfTower();
  Touch("_topClimberRankingButton");
  WaitFor("_ownRankButton");
  Look("tower_climbers_nobody");
  EXPECT_EQ(Text("_rankInNumText"), "0/100");
  EXPECT_TRUE(app->stage.IsShown("今回はランク外でした"));
  Touch("閉じる");
  WaitUntilReady();
  isNobodyThere = false;
  sandbox::TowerRun& run = *app->server.game.player.towers[0];
  run.toppedAt = Utility::GetServerTimeNow();
  auto reload = [this] {
    LoadScene(nullptr, "Tower");
    app->stage.Wait(1);
    WaitUntilReady();
    OpenMenuOfTower();
    Touch("_topClimberRankingButton");
    WaitFor("_ownRankButton");
  };
  reload();
  Look("tower_climbers_own");
  EXPECT_EQ(Text("_climberRowMine/_rankText"), "38");
}

// ---- starts for developers

TEST_F(TowerMenuRoad, ScenesWithoutADoor) {
  StartInTower(12);
  for (auto [scene, target] : {std::pair("TowerParty", "守護竜戦パーティ編成"), {"TeamMatching", "外す"}}) {
    LoadScene(nullptr, scene);
    WaitForScene(scene);
    WaitFor(target);
    Look(std::string("scene_") + scene);
  }
}

TEST_F(TowerMenuRoad, TheTowersOwnHomeTellsOfOthersAndLeadsOn) {
  StartInTower(12);
  LoadScene(nullptr, "TowerRaid");
  WaitForScene("TowerRaid");
  for (const char* notice : {"支援について", "共闘メンバー", "チームの登録"}) {
    WaitFor(notice);
    Touch("_buttonClose");
  }
  WaitFor("_partyButton");
  Look("tower_home");
  for (auto [button, target] : {std::pair("_recoveryTowerBreakPowerButton", "探索スタミナ回復"),
                                {"_recoveryTowerSoulButton", "守護竜戦スタミナ回復"},
                                {"_friendProgressButton", "_storyButton"},
                                {"_subjugationRankingButton", "_rewardButton"},
                                {"_towerRankingButton", "_rewardButton"}}) {
    Touch(button);
    WaitFor(target);
    app->stage.Wait(0.5);
    app->stage.PressBack();
    WaitFor("_partyButton");
  }
  Touch("_towerRankingButton");
  Touch("_rewardButton");
  Touch("_rankingButton");
  WaitFor("_rewardButton");
  app->stage.PressBack();
  Touch("_towerButton");
  WaitForScene("Tower");
  WaitUntilReady();
}

}  // namespace
}  // namespace velden
