#include "combat/skills/active_effect_rules.h"

#include <gmock/gmock.h>

#include "combat/skills/active_effect.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

class ActiveEffectRulesTest : public testing::Test, protected ActiveEffectRules {
 protected:
  using enum EnumBattleEffectActiveSkillEffect;
  using Outcome = EFFECT_OUTCOME;

  static BattleConditionSet SetOf(EnumBattleConditionType type, std::uint32_t amount = 0) {
    BattleConditionSet set;
    set.Conditions.push_back({.ConditionType = type, .Amount = amount});
    return set;
  }
  static Effect ForThreeTurns(EnumBattleEffectActiveSkillEffect kind, std::uint32_t subject = 0,
                              std::uint32_t value = 0) {
    return {.Kind = kind,
            .Subject = subject,
            .Value = value,
            .EndConditionSet = New<BattleConditionSet>(SetOf(EnumBattleConditionType::RELEASE_TURN, 3)),
            .OutlastsClearing = true};
  }
  Outcome Judge(EnumBattleEffectActiveSkillEffect kind, std::uint32_t subject = 0) {
    return DrawResult(hero, wolf, ForThreeTurns(kind, subject), &always);
  }
  void Apply(EnumBattleEffectActiveSkillEffect kind, std::uint32_t subject = 0, std::uint32_t value = 0) {
    EXPECT_TRUE(ApplyAfterDamage(ForThreeTurns(kind, subject, value), wolf, hero, 2));
  }

  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
  BattleConditionSet always = SetOf(EnumBattleConditionType::SUCCESS);
};

TEST_F(ActiveEffectRulesTest, EachStatusGetsItsSlotAmountAndTurns) {
  using Slot = SKILL_STATUS;
  const std::tuple<EnumBattleEffectActiveSkillEffect, std::uint32_t, Slot, int> cases[] = {
      {DAMAGE_DOWN, 0, Slot::DAMAGE_DOWN, 70},
      {ALWAYS_HIT_GRANT, 0, Slot::ALWAYS_HIT, 0},
      {CAN_NOT_USE_SKILL_TYPE_GRANT, 5, Slot::CAN_NOT_USE_SKILL_HEAL_GRANT, 0},
      {WINCE_INVALID, 0, Slot::WINCE_INVALID, 0},
      {CHARM_INVALID, 0, Slot::CHARM_INVALID, 0},
      {BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, 0, Slot::BEFORE_ACTION_HP_RATE_RECOVERY, 70},
      {AVOID_GRANT, 0, Slot::AVOID, 70},
      {RANGE_DAMAGE_CUT, 2, Slot::LONG_DAMAGE_DOWN, 70},
      {RANK_DOWN_INVALID_GRANT, 0, Slot::RANK_DOWN_INVALID, 0},
      {CAN_NOT_USE_SKILL_RANGE_GRANT, 1, Slot::CAN_NOT_USE_SKILL_SHORT_GRANT, 0},
      {ANOMALY_INVALID_GRANT, 3010, Slot::ANOMALY_INVALID_SLEEP_GRANT, 0},
      {BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT, 2, Slot::SLIP_DAMAGE, 70},
      {RANGE_ATTACK_REFLECT, 2, Slot::LONG_RANGE_ATTACK_REFLECT, 70},
      {ANOMALY_TARGET_DAMAGE_UP_GRANT, 1010, Slot::ANOMALY_TARGET_DAMAGE_UP_BURN_GRANT, 70},
      {ATTRIBUTE_DAMAGE_CUT, 2, Slot::FIRE_DAMAGE_CUT, 70},
      {ALL_ANOMALY_INVALID_GRANT, 0, Slot::ANOMALY_INVALID_ALL_GRANT, 0}};
  for (auto [kind, subject, slot, amount] : cases) {
    Apply(kind, subject, 70);
    const auto& status = wolf.SkillStatus.Info(slot);
    EXPECT_TRUE(status.isActive && status.outlastsClearing && status.turnsLeft == 3 && status.param1 == amount)
        << NameOf(kind).str();
  }
  EXPECT_THAT(arena.complaints, testing::IsEmpty());
}

TEST_F(ActiveEffectRulesTest, WhatNamesNothingChangesNothing) {
  UnitSavedState before = wolf.SavedState();
  for (auto kind : {ANOMALY_GRANT, RANK_UP, RANK_DOWN, CAN_NOT_USE_SKILL_TYPE_GRANT, RANGE_DAMAGE_CUT,
                    ANOMALY_INVALID_GRANT, RANGE_ATTACK_REFLECT, ATTRIBUTE_DAMAGE_CUT, ATTRIBUTE_RANK_UP,
                    HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK, MSG_DISP_SELF})
    Apply(kind, 99, 1);
  for (auto kind :
       {NONE, HP_RECOVER_BASED_ON_ATK_DAMAGE, PROVOKE_GRANT, MAX, static_cast<EnumBattleEffectActiveSkillEffect>(-7)}) {
    EXPECT_EQ(Judge(kind), Outcome::IMMUNE);
    EXPECT_FALSE(ApplyAfterDamage(ForThreeTurns(kind), wolf, hero, 0));
  }
  EXPECT_TRUE(wolf.SavedState() == before && !wolf.HasPendingResults());
  EXPECT_THAT(arena.complaints, testing::Contains("BattleSkillEffect:バトル効果 (PROVOKE_GRANT)\n"));
}

TEST_F(ActiveEffectRulesTest, RefusalsTellTheirReason) {
  BattleConditionSet never = SetOf(EnumBattleConditionType::FAIL);
  EXPECT_EQ(DrawResult(hero, wolf, ForThreeTurns(AVOID_GRANT), &never), Outcome::MISS);
  EXPECT_EQ(DrawResult(hero, wolf, ForThreeTurns(AVOID_GRANT), nullptr), Outcome::MISS);
  EXPECT_EQ(Judge(FREE_DETAIL_TEXT), Outcome::MISS);
  for (auto kind :
       {ALL_ANOMALY_RECOVER, RESET_RANK_UP, RESET_RANK_DOWN, RESURRECTION, EXPLOSIVE_ROCK, REMOVE_ALL_BUF_DEBUF})
    EXPECT_EQ(Judge(kind), Outcome::INEFFECTIVE) << NameOf(kind).str();

  wolf.AnomalyState.Begin(EnumBattleAnomaly::LACERATION);
  Apply(ANOMALY_INVALID_GRANT, 1000);
  EXPECT_EQ(Judge(RANK_UP, 1), Outcome::INEFFECTIVE);
  EXPECT_EQ(Judge(ANOMALY_GRANT, 1020), Outcome::INEFFECTIVE);
  EXPECT_EQ(Judge(ANOMALY_GRANT, 1000), Outcome::IMMUNE);
  EXPECT_EQ(Judge(ANOMALY_GRANT, 1010), Outcome::HIT);
  Effect burn = ForThreeTurns(ANOMALY_GRANT, 1010);
  wolf.EffectResults.push_back({&burn, Outcome::HIT});
  EXPECT_EQ(Judge(ANOMALY_GRANT, 1000), Outcome::MISS) << "one ailment an action";

  wolf.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_EQ(Judge(AVOID_GRANT), Outcome::INEFFECTIVE);
  EXPECT_EQ(Judge(RUN_AWAY), Outcome::HIT);
  EffectBeforeDamage damageUp{.Kind = EnumBattleEffectBeforeDamageActiveSkillEffect::DAMAGE_UP};
  EXPECT_EQ(CheckBeforeDamage(wolf, damageUp), Outcome::INEFFECTIVE);
  EXPECT_EQ(CheckBeforeDamage(hero, damageUp), Outcome::HIT);
  EXPECT_EQ(CheckBeforeDamage(hero, {}), Outcome::IMMUNE);
}

TEST_F(ActiveEffectRulesTest, OnlyResurrectionsReachTheDead) {
  wolf.Hp = 0;
  EXPECT_EQ(Judge(HP_RECOVER), Outcome::MISS) << "it is about to fall";
  wolf.Die();
  EXPECT_EQ(Judge(RESURRECTION_AND_HIT_RANK_UP), Outcome::HIT);

  Apply(RESURRECTION_AND_SP_RECOVER, 5000, 30);
  EXPECT_EQ(wolf.PendingRevival->RecoverHp, 500);
  EXPECT_EQ(wolf.HpSpChanges.at(0).Value, 30);
  EXPECT_EQ(wolf.HpSpChanges.at(0).HitNo, 2);
  Apply(RESURRECTION_AND_SPEED_RANK_UP, 2500, 2);
  EXPECT_EQ(wolf.PendingRevival->RecoverHp, 250);
  EXPECT_EQ(wolf.GetParamRank(EnumParameterType::SPEED), 2);
  EXPECT_EQ(wolf.ParamRanks.TurnsLeftOf(EnumParameterType::SPEED), 3);
}

}  // namespace
}  // namespace velden
