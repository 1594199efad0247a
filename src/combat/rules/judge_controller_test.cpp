#include "combat/rules/judge_controller.h"

#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

TEST(Judge, WhoMayComeBackIsNotDownUnlessHeHasVanished) {
  Arena arena;
  arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
  arena.AddEnemy().IsNotActionOrder = true;  // a rock
  EXPECT_FALSE(BattleJudgeController::GetIsWin());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_TRUE(BattleJudgeController::GetIsWin());
  EXPECT_FALSE(BattleJudgeController::GetIsLose());

  wolf.IsCanResurrection = true;
  EXPECT_FALSE(BattleJudgeController::GetIsWin());
  wolf.IsCanResurrection = false;
  wolf.SkillIndividualStatus.ActiveStatus(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_FALSE(BattleJudgeController::GetIsWin());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  EXPECT_TRUE(BattleJudgeController::GetIsWin());
}

}  // namespace
}  // namespace velden
