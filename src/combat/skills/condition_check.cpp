#include "combat/skills/condition_check.h"

#include "combat/core/trace.h"
#include "combat/skills/condition_kinds.h"
#include "combat/skills/condition_rules.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

constexpr auto NoConditionWasSet = "条件に【なし】が設定されました";

// `holds` is given each condition, and whether another one has held before it.
template <class Condition, class Holds>
bool AllConditionsHold(const std::vector<Condition>& conditions, Holds holds) {
  bool hasOneHeld = false;
  for (const Condition& condition : conditions) {
    if (!holds(condition, hasOneHeld)) return false;
    hasOneHeld = true;
  }
  return hasOneHeld;
}

// For conditions that mean the same, whoever asks.
bool CommonConditionHolds(const BattleCondition& condition, const BaseBattleUnit& self, const BaseBattleUnit& other,
                          bool hasOneHeld) {
  if (ConditionTest test = ConditionLineOf(condition.ConditionType).test)
    return test({.self = self,
                 .other = other,
                 .operand = condition.Operand,
                 .secondOperand = condition.SecondOperand,
                 .amount = condition.Amount,
                 .turnsPassed = condition.TurnsPassed});
  if (condition.ConditionType == EnumBattleConditionType::RATE)
    return ConditionRules::DrawChance(static_cast<int>(condition.Amount), self);
  if (condition.ConditionType != EnumBattleConditionType::NONE) return false;
  Log::Error(NoConditionWasSet);
  return hasOneHeld;
}

bool IsAboutOther(const BattleCondition& condition) { return ConditionLineOf(condition.ConditionType).isAboutOther; }

// Whether one condition of an active skill holds.
struct ActiveSkillConditionHolds {
  const BaseBattleUnit &attacker, &targetUnit;
  const BattleConditionSet& conditionSet;
  bool isOfWholeSkill = true;  // false: it guards one effect, which has this subject and kind
  std::uint32_t subject = 0;
  EnumBattleEffectActiveSkillEffect kind{};

  bool operator()(const BattleCondition& condition, bool hasOneHeld) const {
    switch (condition.ConditionType) {
      using enum EnumBattleConditionType;
      case NONE:
        return !isOfWholeSkill || CommonConditionHolds(condition, attacker, targetUnit, hasOneHeld);
      case RATE:
        return ConditionRules::DrawRankChance(static_cast<int>(condition.Amount), attacker, subject, kind,
                                              isOfWholeSkill);
      case ANOMALY_RATE:
        return ConditionRules::DrawAnomaly(conditionSet, condition, targetUnit, attacker, EnumBattleTiming::NONE);
      case SELF_ACTION_UNIT:
        BATTLE_WARN(
            "技のダメージ計算後に付与する効果の条件チェックでは「自身が行動者の時」をチェックしない。\n必ず成功するよう"
            "にする。");
        return true;
      case SELF_SKILL_TARGET:
        Log::Error(
            "技のダメージ計算後に付与する効果の条件チェックでは「自身が技の対象になった時」をチェックしない。\n必ず失敗"
            "するようにする。");
        return false;
      default:
        return CommonConditionHolds(condition, attacker, targetUnit, hasOneHeld);
    }
  }
};

}  // namespace

bool BattleConditionCheck::DrawConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet,
                                          std::uint32_t subject, EnumBattleEffectActiveSkillEffect kind) {
  return AllConditionsHold(conditionSet.Conditions, ActiveSkillConditionHolds{attacker, targetUnit, conditionSet,
                                                                              /*isOfWholeSkill=*/false, subject, kind});
}

EFFECT_OUTCOME BattleConditionCheck::DrawSkillConditions(Unit& attacker, Unit& targetUnit,
                                                         const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  ActiveSkillConditionHolds holds{attacker, targetUnit, conditionSet};
  auto failure = EFFECT_OUTCOME::MISS;
  bool isMet = AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasOneHeld) {
    // Conditions on a role work only for single effects. For the whole skill they never hold.
    if (condition.ConditionType == SELF_ROLE_TYPE_RIDER || condition.ConditionType == SELF_ROLE_TYPE_TAVRN)
      return false;
    if (!holds(condition, hasOneHeld)) return false;
    if (condition.ConditionType != ANOMALY_RATE) return true;
    auto anomaly = ConditionRules::GrantedAnomalyShowingPops(conditionSet, attacker, EnumBattleTiming::NONE);
    if (SkillEffects::CanGetAnomaly(anomaly, targetUnit)) return true;
    failure = EFFECT_OUTCOME::IMMUNE;
    return false;
  });
  return isMet ? EFFECT_OUTCOME::HIT : failure;
}

bool BattleConditionCheck::DrawPassiveConditions(Unit& unit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasOneHeld) {
    EnumBattleConditionType kind = condition.ConditionType;
    if (kind != SELF_ACTION_UNIT && kind != SELF_SKILL_TARGET && !IsAboutOther(condition))
      return CommonConditionHolds(condition, unit, unit, hasOneHeld);
    Log::Error(
        Format("特性の効果付与条件チェック、自身のみが対象になるチェックのみでは対象の状態を見る条件は使用しない。\nTyp"
               "e : {0}",
               kind));
    return false;
  });
}

bool BattleConditionCheck::DrawAttackerConditions(Unit& actingUnit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasOneHeld) {
    if (condition.ConditionType == SELF_ACTION_UNIT) return true;
    if (condition.ConditionType == ANOMALY_RATE)
      return ConditionRules::DrawAnomaly(conditionSet, condition, actingUnit, actingUnit, EnumBattleTiming::NONE);
    auto holdsFor = [&](Unit* target) { return CommonConditionHolds(condition, actingUnit, *target, hasOneHeld); };
    // A condition about the targets counts only as the first of its set.
    if (IsAboutOther(condition)) return hasOneHeld || std::ranges::any_of(actingUnit.TargetUnitList, holdsFor);
    return holdsFor(&actingUnit);
  });
}

bool BattleConditionCheck::DrawTargetConditions(Unit& targetUnit, Unit& actingUnit,
                                                const BattleConditionSet& conditionSet, EnumBattleTiming timing) {
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasOneHeld) {
    switch (condition.ConditionType) {
      using enum EnumBattleConditionType;
      case SKILL_TARGET:  // not judged here: it holds if another condition stands before it
        return hasOneHeld;
      case SELF_SKILL_TARGET:
        return ConditionRules::IsTargetOfOpponent(targetUnit, actingUnit);
      case ANOMALY_RATE:
        return ConditionRules::DrawAnomaly(conditionSet, condition, actingUnit, targetUnit, timing);
      default:
        return !IsAboutOther(condition) && CommonConditionHolds(condition, targetUnit, actingUnit, hasOneHeld);
    }
  });
}

bool BattleConditionBeforeDamageCheck::DrawConditions(const BattleConditionBeforeDamageSet& conditionSet,
                                                      const BaseBattleUnit& owner, const BaseBattleUnit& other,
                                                      bool isOwnerAttacking) {
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasOneHeld) {
    if (ConditionTest test = ConditionLineOf(condition.ConditionType).test)
      return test({owner, other, condition.Operand, condition.SecondOperand, condition.Amount, isOwnerAttacking});
    BATTLE_TRACE("{0}", NoConditionWasSet);
    return hasOneHeld;
  });
}

}  // namespace velden
