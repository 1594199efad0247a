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
  EXPECT_FALSE(arena.battle.judge.GetIsWin());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_TRUE(arena.battle.judge.GetIsWin());
  EXPECT_FALSE(arena.battle.judge.GetIsLose());

  wolf.IsCanResurrection = true;
  EXPECT_FALSE(arena.battle.judge.GetIsWin());
  wolf.IsCanResurrection = false;
  wolf.SkillIndividualStatus.ActiveStatus(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_FALSE(arena.battle.judge.GetIsWin());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  EXPECT_TRUE(arena.battle.judge.GetIsWin());
}

}  // namespace
}  // namespace velden
