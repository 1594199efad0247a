#include "combat/units/skill_choice.h"

#include <gmock/gmock.h>

#include "combat/testing/arena.h"

namespace velden {
namespace {

TEST(SkillChoice, ByHandASkillNeedsItsSpAUseAndNoCooldown) {
  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  BattleActiveSkillBase& free = Arena::AddSkill(hero, {.sp = 0});
  BattleActiveSkillBase& dear = Arena::AddSkill(hero, {.sp = 30});
  EXPECT_TRUE(CanChooseByHand(hero, *hero.PlainAttack));
  EXPECT_FALSE(CanChooseByHand(hero, free));
  hero.Sp = 29;
  EXPECT_TRUE(CanChooseByHand(hero, free));
  EXPECT_TRUE(GetSkillHindrances(hero, dear).lacksSp);
  hero.SpAboveMax = 1;
  EXPECT_TRUE(CanChooseByHand(hero, dear));

  dear.UsesLeft = 0;
  free.CooldownLeft = 1;
  EXPECT_FALSE(CanChooseByHand(hero, dear));
  EXPECT_FALSE(CanChooseByHand(hero, free));
}

TEST(SkillChoice, ASideIsConfirmedAsAWholeWhileAnybodyOfItStands) {
  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  arena.AddEnemy().UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  UnitEnemy& last = arena.AddEnemy();
  BattleActiveSkillBase& storm = Arena::AddSkill(hero, {.target = EnumBattleSkillTarget::ENEMY_ALL});
  EXPECT_TRUE(GetTargetChoices(hero, *hero.PlainAttack) == (FixedList<int, UnitNoCount>{last.UnitNo}));
  EXPECT_TRUE(GetTargetChoices(hero, storm) == (FixedList<int, UnitNoCount>{AllTargetsNo}));
  last.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  EXPECT_TRUE(GetTargetChoices(hero, storm).IsEmpty());
}

}  // namespace
}  // namespace velden
