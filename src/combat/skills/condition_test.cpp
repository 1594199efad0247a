#include <gmock/gmock.h>

#include "combat/skills/active_effect.h"
#include "combat/skills/condition_check.h"
#include "combat/testing/arena.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

class ConditionTest : public testing::Test {
 protected:
  using enum EnumBattleConditionType;
  using Check = BattleConditionCheck;
  using Active = EnumBattleEffectActiveSkillEffect;
  static constexpr std::uint32_t Poison = 1000, Burn = 1010;

  static BattleConditionSet SetOf(std::vector<BattleCondition> conditions) {
    BattleConditionSet set;
    set.Conditions = std::move(conditions);
    return set;
  }
  static bool HoldsFor(BaseBattleUnit& unit, const BattleCondition& condition) {
    return Check::DrawPassiveConditions(unit, SetOf({condition}));
  }
  static void Aim(BaseBattleUnit& attacker, BaseBattleUnit& target) {
    attacker.Hits = {{.UnitNo = target.UnitNo}};
    attacker.TargetUnitList = {&target};
  }
  BattleConditionSet GuardOf(const ActiveEffect& effect, const BattleCondition& condition) {
    hero.ChosenSkill = &Arena::AddSkill(hero);
    hero.ChosenSkill->Effects = std::make_unique<SkillSideEffects>();
    hero.ChosenSkill->Effects->AfterDamage.Effects = {effect};
    BattleConditionSet set = SetOf({condition});
    set.GuardedActiveEffects = &hero.ChosenSkill->Effects->AfterDamage;
    return set;
  }

  Arena arena;
  UnitPlayer& hero = arena.AddPlayer({.hp = 10000});
  UnitEnemy& wolf = arena.AddEnemy({.hp = 10000});
};

TEST_F(ConditionTest, AnEnemysHpCountsInWholePercent) {
  struct Case {
    BattleCondition condition;
    int hp;
    bool forHero, forWolf;
  };
  for (const Case& one : std::initializer_list<Case>{
           {{SELF_LESS_THAN_HP, 0, 0, 5000}, 4951, true, false},
           {{SELF_LESS_HP, 0, 0, 5000}, 5000, true, true},
           {{SELF_LESS_HP, 0, 0, 5000}, 5001, false, false},
           {{SELF_MORE_THAN_HP, 0, 0, 5000}, 5000, false, false},
           {{SELF_OVER_HP, 0, 0, 5000}, 4901, false, true},
           {{SELF_OVER_HP, 0, 0, 10000}, 9999, false, false},
           {{SELF_LESS_HP_AND_OVER_HP, 10000, 10000}, 9999, false, true},
           {{SELF_NOT_LESS_HP_AND_OVER_HP, 7000, 3000}, 2950, true, false},
       }) {
    SCOPED_TRACE(Format("{0} at {1}", one.condition.ConditionType, one.hp).str());
    hero.Hp = wolf.Hp = one.hp;
    EXPECT_EQ(HoldsFor(hero, one.condition), one.forHero);
    EXPECT_EQ(HoldsFor(wolf, one.condition), one.forWolf);
  }
}

TEST_F(ConditionTest, Turns) {
  auto turnsOf = [&](const BattleCondition& condition) {
    std::string turns;
    for (arena.turns.Turn = 1; arena.turns.Turn <= 6; ++arena.turns.Turn)
      if (HoldsFor(hero, condition)) turns += std::to_string(arena.turns.Turn);
    return turns;
  };
  EXPECT_EQ(turnsOf({BATTLE_TURN_ODD}), "135");
  EXPECT_EQ(turnsOf({BATTLE_TURN_WITHIN, 0, 0, 3}), "123");
  EXPECT_EQ(turnsOf({BATTLE_TURN_AFTER, 0, 0, 3}), "456");
  EXPECT_EQ(turnsOf({BATTLE_TURN_BETWEEN, 2, 4}), "234");
  EXPECT_EQ(turnsOf({BATTLE_TURN_NOT_BETWEEN, 2, 4}), "156");
  EXPECT_EQ(turnsOf({MULTIPLE_TURN, 0, 0, 3}), "36");
  EXPECT_EQ(turnsOf({MULTIPLE_TURN}), "");
  EXPECT_EQ(turnsOf({static_cast<EnumBattleConditionType>(99)}), "");
}

TEST_F(ConditionTest, ASetStopsAtItsFirstFailure) {
  arena.DictateDraws({});
  EXPECT_FALSE(Check::DrawPassiveConditions(hero, {}));
  EXPECT_FALSE(Check::DrawPassiveConditions(hero, SetOf({{FAIL}, {RATE, 0, 0, 10000}})));
  EXPECT_FALSE(HoldsFor(hero, {NONE}));
  EXPECT_TRUE(Check::DrawPassiveConditions(hero, SetOf({{SUCCESS}, {NONE}})));
  arena.DictateDraws({0.99f, 1});
  EXPECT_TRUE(HoldsFor(hero, {RATE, 0, 0, 10000}));
  EXPECT_FALSE(HoldsFor(hero, {RATE, 0, 0, 10000}));
}

TEST_F(ConditionTest, WhatIsAskedOfTargetsDependsOnWhoAsks) {
  Aim(hero, wolf);
  wolf.AnomalyState.Begin(EnumBattleAnomaly::POISON);
  auto after = EnumBattleTiming::AFTER_DAMAGE;
  EXPECT_TRUE(Check::DrawAttackerConditions(hero, SetOf({{TARGET_ANOMALY, Poison}, {SELF_ACTION_UNIT}})));
  EXPECT_FALSE(Check::DrawAttackerConditions(hero, SetOf({{TARGET_ANOMALY, Burn}})));
  EXPECT_FALSE(Check::DrawAttackerConditions(hero, SetOf({{SELF_SKILL_TARGET}})));
  EXPECT_TRUE(Check::DrawTargetConditions(wolf, hero, SetOf({{SELF_SKILL_TARGET}, {SELF_ANOMALY, Poison}}), after));
  EXPECT_FALSE(Check::DrawTargetConditions(wolf, hero, SetOf({{TARGET_NOT_ALL_ANOMALY}}), after));
  EXPECT_FALSE(Check::DrawTargetConditions(wolf, hero, SetOf({{SELF_ACTION_UNIT}}), after));
  EXPECT_THAT(arena.complaints, testing::IsEmpty());
  EXPECT_FALSE(HoldsFor(hero, {TARGET_NOT_ALL_ANOMALY}));
  EXPECT_EQ(arena.complaints.size(), 1u);
}

TEST_F(ConditionTest, AnAilmentsLotteryHeedsTheGiverAndTellsOfImmunity) {
  using enum EFFECT_OUTCOME;
  auto set = GuardOf({.Kind = Active::ANOMALY_GRANT, .Subject = Poison}, {ANOMALY_RATE, 0, 0, 2500});
  hero.AnomalyState.AddInflictChance(EnumBattleAnomaly::POISON, 2500);
  float chance = 0.5f * wolf.AnomalyState.VulnerabilityTo(EnumBattleAnomaly::POISON);
  arena.DictateDraws({chance - 0.01f, chance, 0});
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), HIT);
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), MISS);
  wolf.SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_POISON_GRANT, false, 0, 0, 0, 0, 0);
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), IMMUNE);
}

TEST_F(ConditionTest, ChancesForRanksCountForAWholeSkillOnlyWithTheirPassive) {
  auto set = GuardOf({.Kind = Active::RANK_DOWN, .Subject = 2}, {RATE, 0, 0, 2500});
  hero.RankChances.RankDowns.AddTempAmount(EnumParameterType::DEFENSE, 2500);
  hero.RankChances.RankDowns.AddTempAmountForAll(2500);
  arena.DictateDraws({0.74f, 0.25f, 0.49f, 0.5f});
  EXPECT_TRUE(Check::DrawConditions(hero, wolf, set, 2, Active::RANK_DOWN));
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), EFFECT_OUTCOME::MISS);
  Arena::AddPassive(hero, {}).Effects->BeforeDamage.Effects = {
      {.Kind = EnumBattleEffectBeforeDamagePassiveSkillEffect::RANK_DOWN_RATE_UP}};
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), EFFECT_OUTCOME::HIT);
  EXPECT_EQ(Check::DrawSkillConditions(hero, wolf, set), EFFECT_OUTCOME::MISS);
}

TEST_F(ConditionTest, BeforeADamageTheDefenderLooksAtTheAttackersSkill) {
  using Kind = EnumBattleConditionBeforeDamageType;
  constexpr std::uint32_t Fire = 2, OfRider = 2, OneEnemy = 2;
  auto holds = [&](BattleConditionBeforeDamage condition, BaseBattleUnit& owner) {
    BattleConditionBeforeDamageSet set;
    set.Conditions = {condition};
    bool isOwnerAttacking = &owner == &hero;
    return BattleConditionBeforeDamageCheck::DrawConditions(
        set, owner, isOwnerAttacking ? static_cast<BaseBattleUnit&>(wolf) : hero, isOwnerAttacking);
  };
  EXPECT_FALSE(holds({Kind::SKILL_ATTRIBUTE, Fire}, hero));
  hero.ChosenSkill = &Arena::AddSkill(hero, {.attribute = EnumAttribute::FIRE});
  EXPECT_TRUE(holds({Kind::SKILL_ATTRIBUTE, Fire}, hero));
  EXPECT_FALSE(holds({Kind::SKILL_ATTRIBUTE, Fire}, wolf)) << "it is not aimed at";
  Aim(hero, wolf);
  EXPECT_TRUE(holds({Kind::SKILL_ATTRIBUTE_CATEGORY, Fire, OfRider}, wolf));
  EXPECT_FALSE(holds({Kind::SKILL_ATTRIBUTE_ATK, Fire}, wolf));
  EXPECT_FALSE(holds({Kind::SKILL_WEAK}, wolf));
  wolf.AttributeResistance.AddSkillAmount(EnumAttribute::FIRE, -50);
  EXPECT_TRUE(holds({Kind::SKILL_WEAK}, wolf));
  EXPECT_TRUE(holds({Kind::SKILL_WEAK}, hero));

  UnitPlayer& ally = arena.AddPlayer();
  Aim(hero, ally);
  EXPECT_TRUE(holds({Kind::SKILL_ATTRIBUTE_DEF, Fire}, ally));
  EXPECT_FALSE(holds({Kind::SKILL_TARGET_DEF, OneEnemy}, ally));
}

}  // namespace
}  // namespace velden
