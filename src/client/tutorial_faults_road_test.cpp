// The tutorial goes on even if requests fail, or if its battles don't go as their scripts expect.
#include <gmock/gmock.h>

#include "api/quest/quest_request.h"
#include "battle/flow/battle_conductor.h"
#include "client/testing/tutorial_ways.h"
#include "combat/units/battle_units.h"
#include "engine/ui/canvas.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/tutorial_guide.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

struct Failure {
  std::uint32_t step;
  const char* endpoint;  // this call is refused once, and the player dismisses the error
  std::uint32_t goal;
  std::uint32_t brokenAt = step;
};

const Failure Failures[] = {
    {100, "tutorial/step", 200},
    {200, "tutorial/step", 300},
    {300, "tutorial/step", 400},
    {1100, "tutorial/step", 1200},
    {1200, "tutorial/step", 1300},
    {10000, "tutorial/quest/scenario/end", 10100},
    {10400, "quest/list", 10600, 10500},
    {10500, "tutorial/step", 10600},
    {10600, "tutorial/gacha/execute", 10900},
    {10600, "user/resource", 10900, 10700},  // the riders' list lacks the drawn one
    {10800, "tutorial/party/set/tag", 10900},
    {11300, "tutorial/box/rider/levelup", 11400},
    {11400, "tutorial/box/egg/hatch", 11500},
    {11900, "gacha/retry/execute", 12100},
    {11900, "tutorial/gacha/retry/decide", 12100, 11901},
    {12100, "tutorial/step", 100000},
};

class TutorialFailure : public TutorialWays {
 protected:
  TutorialFailure() { mayReplay = true; }

  void FailAtEach(std::uint32_t first, std::uint32_t last, bool isDone = false) {
    for (const Failure& failure : Failures)
      if (failure.step >= first && failure.step <= last) Play(failure, isDone);
  }

 private:
  void Play(const Failure& failure, bool isDone) {
    SCOPED_TRACE(failure.step);
    StartAt(failure.step);
    FollowUntil([this] { return SceneName() != "Title" && SceneName() != "Loading"; });
    bool hasFailed = false;
    app->server.On(std::string("api/") + failure.endpoint, [&](const FakeCall& call) {
      if (TutorialStep() != failure.brokenAt || std::exchange(hasFailed, true)) return app->server.Answer(call);
      if (isDone) app->server.Answer(call);
      return FakeAnswer{.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "混雑中", "action": 3})"};
    });
    FollowTo(failure.goal);
    EXPECT_TRUE(hasFailed);
    EXPECT_EQ(CountCalls("api/user/login"), 1);  // and never by way of the title
    Stop();
  }
};

TEST_F(TutorialFailure, LeavesAWayOnInTheStory) { FailAtEach(100, 10500); }
TEST_F(TutorialFailure, LeavesAWayOnInTheMenus) { FailAtEach(10600, 12100); }

TEST_F(TutorialFailure, GoesOnInTheStoryWhereAnAnswerIsLost) { FailAtEach(100, 10500, /*isDone=*/true); }
TEST_F(TutorialFailure, GoesOnInTheMenusWhereAnAnswerIsLost) { FailAtEach(10600, 12100, /*isDone=*/true); }

TEST_F(TutorialFailure, ABattleBeginsAgainWithHisPartyAlsoAfterHeHasTurnedToAnEmptyOne) {
  StartAt(10100);
  FollowToGuide("detail_first");
  LoseAnswerAndCancel("tutorial/quest/battle/start",
                      [this] { FollowUntil([this] { return app->stage.IsShown("リトライ"); }); });
  Touch("_partyScroll/RightButton");
  WaitUntil([this] { return app->stage.IsShown("2/10"); });
  Start();
  Touch("画面をタッチしてスタート");
  FollowTo(10300);
}

Task AskForQuests() { co_await WebRequestManager::RunInOrder({QuestRequest::Lists()}).IgnoringResult(); }

TEST_F(TutorialFailure, AStepDoesNotBeginAgainWhileTheGameIsOnlySlow) {
  StartAt(10500);
  FollowToGuide("to_gacha");
  Stage& stage = app->stage;
  stage.world.FindAll<TutorialGuide>()[0]->Reset();  // no guide follows
  stage.Step(3, /*seconds=*/5);

  app->server.On("api/quest/list", {.fault = FakeAnswer::SILENT});
  auto* asker = stage.world.Create<CanvasGroup>("Asker");
  asker->StartTask(AskForQuests());
  stage.Step(60, 0.1);
  asker->gameObject().Destroy();
  MendCall("quest/list");
  EXPECT_THAT(stage.Logged(LogKind::DEBUG), testing::Not(testing::Contains("ReplayStep : 10500")));

  WaitForScene("Loading");
  FollowToGuide("to_gacha");
}

class TutorialBattleRoad : public TutorialWays {
 protected:
  static BattleUnits& Units() { return BattleCommon::Battle->units; }
  static void WeakenAll() {
    for (UnitPlayer* unit : Units().PlayerList) {
      unit->SetupBaseParams(/*maxHp=*/1, 100, /*attack=*/1, 1, 1);
      unit->FillHp();
    }
  }
};

TEST_F(TutorialBattleRoad, TheAmbushHurtsOnlyAoiAndNeverBadly) {
  StartAt(700);
  FollowToGuide("heal");
  const BaseBattleUnit &aoi = *Units().PlayerList[0], &ren = *Units().PlayerList[1];
  EXPECT_THAT(aoi.HpRatio(), testing::AllOf(testing::Lt(1.0f), testing::Gt(0.7f)));
  EXPECT_EQ(ren.HpRatio(), 1.0f);
}

TEST_F(TutorialBattleRoad, AGaugeStaysWhileItIsExplained) {
  StartAt(700);
  FollowToGuide("hurt");
  auto framedWidth = [this] { return app->stage.Find("_unMaskObject").transform.Size().x; };
  EXPECT_GT(framedWidth(), 300);
  app->stage.Wait(8);
  EXPECT_GT(framedWidth(), 300);
}

TEST_F(TutorialBattleRoad, TouchesComeBackWhereTheExpectedMomentDoesNot) {
  StartAt(700);
  FollowToGuide("skill_aoi_target");
  FollowUntil([] { return BattleCommon::BattleConductor->Phase() != BATTLE_PHASE::TARGET_SELECT; });
  for (UnitEnemy* wolf : Units().EnemyList) wolf->UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);  // none will strike
  ASSERT_TRUE(TouchCover::IsUp());
  WaitFor("_FightBtn");
  EXPECT_EQ(followedGuides.back(), "skill_aoi_target");
}

TEST_F(TutorialBattleRoad, CanBeLeftWhileItIsExplainedOrReported) {
  StartAt(300);
  FollowToGuide("first_target");
  LoadScene(nullptr, SceneName::MaintenanceCheck);  // a new day has begun
  WaitForScene("Title");
  Stop();

  StartAt(300);
  FollowToGuide("first_win");
  app->server.On("api/tutorial/step", {.fault = FakeAnswer::SILENT});
  FollowUntil([this] { return CountCalls("api/tutorial/step") > 0; });
  LoadScene(nullptr, SceneName::MaintenanceCheck);
  WaitForScene("Title");
  app->stage.Wait(3);
  EXPECT_FALSE(TouchCover::IsUp());
}

TEST_F(TutorialBattleRoad, ALostPrologueBattleIsPlayedAgain) {
  StartAt(300);
  FollowToGuide("first_target");
  WeakenAll();
  FollowTo(400);
  EXPECT_THAT(followedGuides,
              testing::ElementsAre("first_command", "first_target", "first_command", "first_target", "first_win"));
  EXPECT_EQ(CountCalls("api/quest/battle"), 0);
}

TEST_F(TutorialBattleRoad, AnotherThatIsLostOffersNothingThatTheTutorialDenies) {
  StartAt(11000);
  auto isChoosing = [] {
    auto battle = BattleCommon::BattleConductor;
    return battle && battle->Phase() == BATTLE_PHASE::SKILL_SELECT;
  };
  FollowUntil(isChoosing);
  WeakenAll();
  FollowUntil([this] { return IsTouchable("もう一度挑戦"); });
  Look("result_lost_in_tutorial");
  for (const char* other : {"育成", "編成", "クエスト一覧", "戦力が足りません"})
    EXPECT_FALSE(app->stage.IsShown(other)) << other;
  Touch("もう一度挑戦");
  FollowTo(11200);
}

}  // namespace
}  // namespace velden
