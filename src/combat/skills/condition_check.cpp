#include "combat/skills/condition_check.h"

#include "combat/core/trace.h"
#include "combat/skills/condition_kinds.h"
#include "combat/skills/condition_rules.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

constexpr auto NoConditionWasSet = "条件に【なし】が設定されました";

// `holds` is given each condition, and whether one has passed before it.
template <class Condition, class Holds>
bool AllConditionsHold(const std::vector<Condition>& conditions, Holds holds) {
  bool hasPassed = false;
  for (const Condition& condition : conditions) {
    if (!holds(condition, hasPassed)) return false;
    hasPassed = true;
  }
  return hasPassed;
}

// What no viewpoint judges in a way of its own.
bool CommonConditionHolds(const BattleCondition& condition, const BaseBattleUnit& self, const BaseBattleUnit& other,
                          bool hasPassed) {
  if (ConditionTest test = ConditionLineOf(condition.ConditionType).test)
    return test(
        {self, other, condition.Operand, condition.SecondOperand, condition.Amount, true, condition.TurnsPassed});
  if (condition.ConditionType == EnumBattleConditionType::RATE)
    return ConditionRules::DrawChance(static_cast<int>(condition.Amount), self);
  if (condition.ConditionType != EnumBattleConditionType::NONE) return false;
  Log::Error(NoConditionWasSet);
  return hasPassed;
}

bool IsAboutOther(const BattleCondition& condition) { return ConditionLineOf(condition.ConditionType).isAboutOther; }

struct ActiveViewpoint {
  const BaseBattleUnit &attacker, &targetUnit;
  const BattleConditionSet& conditionSet;
  bool isOfWholeSkill = true;  // or of one effect, with this subject and kind
  std::uint32_t subject = 0;
  EnumBattleEffectActiveSkillEffect kind{};

  bool operator()(const BattleCondition& condition, bool hasPassed) const {
    switch (condition.ConditionType) {
      using enum EnumBattleConditionType;
      case NONE:
        return !isOfWholeSkill || CommonConditionHolds(condition, attacker, targetUnit, hasPassed);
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
        return CommonConditionHolds(condition, attacker, targetUnit, hasPassed);
    }
  }
};

}  // namespace

bool BattleConditionCheck::DrawConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet,
                                          std::uint32_t subject, EnumBattleEffectActiveSkillEffect kind) {
  return AllConditionsHold(conditionSet.Conditions, ActiveViewpoint{attacker, targetUnit, conditionSet,
                                                                    /*isOfWholeSkill=*/false, subject, kind});
}

EFFECT_VERDICT BattleConditionCheck::DrawSkillConditions(Unit& attacker, Unit& targetUnit,
                                                         const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  ActiveViewpoint holds{attacker, targetUnit, conditionSet};
  auto failure = EFFECT_VERDICT::MISS;
  bool isMet = AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasPassed) {
    // Roles guard single effects only: here they fail.
    if (condition.ConditionType == SELF_ROLE_TYPE_RIDER || condition.ConditionType == SELF_ROLE_TYPE_TAVRIN)
      return false;
    if (!holds(condition, hasPassed)) return false;
    if (condition.ConditionType != ANOMALY_RATE) return true;
    auto anomaly = ConditionRules::GrantedAnomalyWithPops(conditionSet, attacker, EnumBattleTiming::NONE);
    if (SkillEffects::CanGetAnomaly(anomaly, targetUnit)) return true;
    failure = EFFECT_VERDICT::IMMUNE;
    return false;
  });
  return isMet ? EFFECT_VERDICT::SUCCESS : failure;
}

bool BattleConditionCheck::DrawPassiveConditions(Unit& unit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasPassed) {
    EnumBattleConditionType kind = condition.ConditionType;
    if (kind != SELF_ACTION_UNIT && kind != SELF_SKILL_TARGET && !IsAboutOther(condition))
      return CommonConditionHolds(condition, unit, unit, hasPassed);
    Log::Error(
        Format("特性の効果付与条件チェック、自身のみが対象になるチェックのみでは対象の状態を見る条件は使用しない。\nTyp"
               "e : {0}",
               kind));
    return false;
  });
}

bool BattleConditionCheck::DrawAttackerConditions(Unit& actingUnit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasPassed) {
    if (condition.ConditionType == SELF_ACTION_UNIT) return true;
    if (condition.ConditionType == ANOMALY_RATE)
      return ConditionRules::DrawAnomaly(conditionSet, condition, actingUnit, actingUnit, EnumBattleTiming::NONE);
    auto holdsFor = [&](Unit* target) { return CommonConditionHolds(condition, actingUnit, *target, hasPassed); };
    // A condition about the targets counts only as the first of its set.
    if (IsAboutOther(condition)) return hasPassed || std::ranges::any_of(actingUnit.TargetUnitList, holdsFor);
    return holdsFor(&actingUnit);
  });
}

bool BattleConditionCheck::DrawTargetConditions(Unit& targetUnit, Unit& actingUnit,
                                                const BattleConditionSet& conditionSet, EnumBattleTiming timing) {
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasPassed) {
    switch (condition.ConditionType) {
      using enum EnumBattleConditionType;
      case SKILL_TARGET:  // not judged here: it holds behind another condition, never alone
        return hasPassed;
      case SELF_SKILL_TARGET:
        return ConditionRules::IsTargetOfOpponent(targetUnit, actingUnit);
      case ANOMALY_RATE:
        return ConditionRules::DrawAnomaly(conditionSet, condition, actingUnit, targetUnit, timing);
      default:
        return !IsAboutOther(condition) && CommonConditionHolds(condition, targetUnit, actingUnit, hasPassed);
    }
  });
}

bool BattleConditionBeforeDamageCheck::DrawConditions(const BattleConditionBeforeDamageSet& conditionSet,
                                                      const BaseBattleUnit& owner, const BaseBattleUnit& other,
                                                      bool isOwnerAttacking) {
  return AllConditionsHold(conditionSet.Conditions, [&](const auto& condition, bool hasPassed) {
    if (ConditionTest test = ConditionLineOf(condition.ConditionType).test)
      return test({owner, other, condition.Operand, condition.SecondOperand, condition.Amount, isOwnerAttacking});
    BATTLE_TRACE("{0}", NoConditionWasSet);
    return hasPassed;
  });
}

}  // namespace velden
