// The tutorial goes on where requests fail, and where its battles don't go as their scripts expect.
#include <gmock/gmock.h>

#include "battle/flow/battle_controller.h"
#include "battle/units/battle_unit_controller.h"
#include "client/testing/tutorial_ways.h"
#include "frame/input/input_locks.h"
#include "home/tutorial/tutorial_manager.h"

namespace velden {
namespace {

struct Failure {
  std::uint32_t step;
  const char* endpoint;  // is refused once, and the player dismisses the error
  std::uint32_t goal;
  std::uint32_t brokenAt = step;
};
void PrintTo(const Failure& failure, std::ostream* out) { *out << failure.step; }

class TutorialFailure : public TutorialWays, public testing::WithParamInterface<Failure> {};

TEST_P(TutorialFailure, LeavesAWayOn) {
  Failure failure = GetParam();
  mayReplay = true;
  StartAt(failure.step);
  FollowUntil([this] { return Scene() != "Title" && Scene() != "Loading"; });
  bool hasFailed = false;
  app->server.On(std::string("api/") + failure.endpoint, [&](const FakeCall& call) {
    if (Step() != failure.brokenAt || std::exchange(hasFailed, true)) return app->server.Answer(call);
    return FakeAnswer{.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "混雑中", "action": 3})"};
  });
  FollowTo(failure.goal);
  EXPECT_TRUE(hasFailed);
  EXPECT_EQ(CallsOf("api/user/login"), 1);  // and never by way of the title
  Stop();
}

const Failure Failures[] = {
    {100, "tutorial/step", 200},
    {200, "tutorial/step", 300},
    {300, "tutorial/step", 400},
    {10000, "tutorial/quest/scenario/end", 10100},
    {10400, "quest/list", 10600, 10500},
    {10500, "tutorial/step", 10600},
    {10600, "user/resource", 10900, 10700},  // the riders' list lacks the drawn one
    {10800, "tutorial/party/set/tag", 10900},
    {11300, "tutorial/box/rider/levelup", 11400},
    {11400, "tutorial/box/egg/hatch", 11500},
    {12100, "tutorial/step", 100000},
};
INSTANTIATE_TEST_SUITE_P(AtStep, TutorialFailure, testing::ValuesIn(Failures), testing::PrintToStringParamName());

class TutorialBattleRoad : public TutorialWays {
 protected:
  static BattleUnitController& Units() { return *BattleCommon::UnitController; }
};

TEST_F(TutorialBattleRoad, TheAmbushHurtsOnlyAoiAndNeverBadly) {
  StartAt(700);
  FollowToGuide("heal");
  const BaseBattleUnit &aoi = *Units().PlayerList[0], &ren = *Units().PlayerList[1];
  EXPECT_THAT(aoi.HpRatio(), testing::AllOf(testing::Lt(1.0f), testing::Gt(0.8f)));
  EXPECT_EQ(ren.HpRatio(), 1.0f);
}

TEST_F(TutorialBattleRoad, TouchesComeBackWhereTheExpectedMomentDoesNot) {
  StartAt(700);
  FollowToGuide("skill_aoi_target");
  FollowUntil([] { return BattleCommon::BattleController->PhaseStatus() != BATTLE_PHASE::TARGET_SELECT; });
  TutorialManager::Instance()->StepProgress = 7;  // it now waits for a target, but a command comes first
  ASSERT_TRUE(TouchInvalidController::IsShow());
  WaitFor("_FightBtn");
}

TEST_F(TutorialBattleRoad, ALostPrologueBattleIsPlayedAgain) {
  StartAt(300);
  FollowToGuide("first_target");
  for (UnitPlayer* unit : Units().PlayerList) unit->SetupBaseParams(/*maxHP=*/1, 100, /*atk=*/1, 1, 1);
  for (UnitPlayer* unit : Units().PlayerList) unit->UpdateNowHpWithMaxHp();
  FollowTo(400);
  EXPECT_THAT(guides,
              testing::ElementsAre("first_command", "first_target", "first_command", "first_target", "first_win"));
  EXPECT_EQ(CallsOf("api/quest/battle"), 0);
}

}  // namespace
}  // namespace velden
