// The back key leaves whatever is open on top, and then the scene, no matter what was open before.
#include "api/tower/raid_groups.h"
#include "client/testing/raid_ways.h"
#include "engine/app/finder.h"
#include "frame/input/input_locks.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class BackKeyRoad : public RaidWays {
 protected:
  void Settle() {
    app->stage.Wait(0.5);
    WaitUntil([] { return !FadeInOut::Instance()->IsFadingOrCovered() && !TouchCover::IsUp(); });
  }
  void Back() {
    Settle();
    app->stage.PressBack();
    Settle();
  }
  std::string SceneName() const { return app->stage.world.activeScene().name.str(); }
  void LeaveTheTower() {
    Back();
    ASSERT_EQ(SceneName(), "Home");
    SettleAtHome();
    Back();
    EXPECT_TRUE(app->stage.IsShown("タイトルに戻ります。\nよろしいですか？"));
    Back();
    EXPECT_FALSE(Popup::IsAnyOpen());
    EXPECT_EQ(OpenList::Names(), "HomeScene");
  }
  void EnterTheClimb() {
    StartInTower(12, 1000);
    WaitFor("_towerPartyButton");
  }
};

TEST_F(BackKeyRoad, TheDaysThanksAreLeftBehind) {
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited([](auto& shown) { shown.SupportRewardCheckTime = 0; });
  ArriveAtHome();
  EnterTower();
  WaitFor("貸し出しのお礼");
  Back();
  WaitFor("_crossingButton");
  LeaveTheTower();
}

TEST_F(BackKeyRoad, GrowingATagOfTheTeamLeadsBackToIt) {
  EnterTheClimb();
  Touch("_towerPartyButton");
  Settle();
  app->stage.Tap(*FindShown(app->stage.world, "_buildupButton").at(1));
  Touch("_buildUpRiderButton");
  WaitForScene("Buildup");
  for (int presses = 0; SceneName() != "Tower"; ++presses) {
    ASSERT_LT(presses, 4);
    Back();
  }
  WaitUntil([this] { return FindShown(app->stage.world, "_buildupButton").size() > 1; });
  Back();
  EXPECT_TRUE(IsTouchable("_crossingButton"));
  LeaveTheTower();
}

TEST_F(BackKeyRoad, ADragonsPartyIsLeftAndThenTheDragon) {
  StartInRaid(20);
  Touch("_myPartyFormationButton");
  WaitFor("_supportPartyChangeButton");
  Back();
  EXPECT_TRUE(IsTouchable(BattleButton));
  Back();
  WaitForScene("Tower");
  WaitFor("_crossingButton");
  LeaveTheTower();
}

TEST_F(BackKeyRoad, AFloorsBossIsFollowedByAllItsNews) {
  StartInTower(30, FullProgress, [](SandboxPlayer& who, sandbox::TowerRun& run) {
    FollowSomebodyOnTheFloor(who);
    MeetFloorBoss(run);
    run.floorBoss->CurrentHp = 1;
  });
  Fight();
  bool hasSeenFloor = false, hasSeenFriends = false;
  WaitUntil([&] {
    hasSeenFloor |= app->stage.IsShown("_clearFloorText");
    hasSeenFriends |= app->stage.IsShown("フレンドの到達状況");
    if (!TouchCover::IsUp()) app->stage.Wait(0.5);
    app->stage.PressBack();
    return SceneName() == "Tower";
  });
  EXPECT_TRUE(hasSeenFloor);
  EXPECT_TRUE(hasSeenFriends);
}

TEST_F(BackKeyRoad, AnErrorOverTheTitlesMenuIsAnsweredFirst) {
  StartAs(SeasonedPlayer);
  Touch("_titleMenuButton");
  WaitFor("_contactButton");
  Tell("エラー", "通信できませんでした。", {.isError = true});
  Back();
  EXPECT_FALSE(Popup::IsAnyOpen());
  EXPECT_TRUE(IsTouchable("_contactButton"));
  Back();
  EXPECT_FALSE(app->stage.IsShown("_contactButton"));
  Back();
  EXPECT_TRUE(app->stage.IsShown("アプリを終了します。\nよろしいですか？"));
}

}  // namespace
}  // namespace velden
