#include "combat/rules/battle_judge.h"

#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

TEST(Judge, WhoMayComeBackIsNotDownUnlessHeHasVanished) {
  Arena arena;
  arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
  arena.AddEnemy().NeverActs = true;  // a rock
  EXPECT_FALSE(arena.battle.judge.IsWon());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_TRUE(arena.battle.judge.IsWon());
  EXPECT_FALSE(arena.battle.judge.IsLost());

  wolf.WillRise = true;
  EXPECT_FALSE(arena.battle.judge.IsWon());
  wolf.WillRise = false;
  wolf.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_FALSE(arena.battle.judge.IsWon());
  wolf.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  EXPECT_TRUE(arena.battle.judge.IsWon());
}

}  // namespace
}  // namespace velden
