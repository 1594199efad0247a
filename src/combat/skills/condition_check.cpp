#include "combat/skills/condition_check.h"

#include "combat/core/trace.h"
#include "combat/skills/battle_conditions.h"
#include "combat/skills/condition_kinds.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

constexpr auto NoConditionWasSet = "条件に【なし】が設定されました";

// `holds` is given each package, and whether one has passed before it.
template <class Package, class Holds>
bool AllConditionsHold(const std::vector<Package>& packages, Holds holds) {
  bool hasPassed = false;
  for (const Package& package : packages) {
    if (!holds(package, hasPassed)) return false;
    hasPassed = true;
  }
  return hasPassed;
}

// What no viewpoint judges in a way of its own.
bool CommonConditionHolds(const BattleConditionPackage& package, const BaseBattleUnit& self,
                          const BaseBattleUnit& target, bool hasPassed) {
  if (ConditionTest test = ConditionLineOf(package.ConditionType).test)
    return test({self, target, package.Type, package.Type2, package.Amount, true, package.ActiveTurnNum});
  if (package.ConditionType == EnumBattleConditionType::RATE)
    return BattleConditions::DrawChance(static_cast<int>(package.Amount), self);
  if (package.ConditionType != EnumBattleConditionType::NONE) return false;
  Log::Error(NoConditionWasSet);
  return hasPassed;
}

bool IsConditionOfTarget(const BattleConditionPackage& package) {
  return ConditionLineOf(package.ConditionType).isOfTarget;
}

struct ActiveViewpoint {
  const BaseBattleUnit &attacker, &targetUnit;
  const BattleConditionSet& conditionSet;
  bool isOfWholeSkill = true;  // or of one package, with this select type and kind
  std::uint32_t effectType = 0;
  EnumBattleEffectActiveSkillEffect type{};

  bool operator()(const BattleConditionPackage& package, bool hasPassed) const {
    switch (package.ConditionType) {
      using enum EnumBattleConditionType;
      case NONE:
        return !isOfWholeSkill || CommonConditionHolds(package, attacker, targetUnit, hasPassed);
      case RATE:
        return BattleConditions::DrawRankChance(static_cast<int>(package.Amount), attacker, effectType, type,
                                                isOfWholeSkill);
      case ANOMALY_RATE:
        return BattleConditions::DrawAnomaly(conditionSet, package, targetUnit, attacker, EnumBattleTiming::NONE);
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
        return CommonConditionHolds(package, attacker, targetUnit, hasPassed);
    }
  }
};

}  // namespace

bool BattleConditionCheck::DrawConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet,
                                          std::uint32_t effectType, EnumBattleEffectActiveSkillEffect type) {
  return AllConditionsHold(conditionSet.Packages, ActiveViewpoint{attacker, targetUnit, conditionSet,
                                                                  /*isOfWholeSkill=*/false, effectType, type});
}

ACTIVE_SKILL_EFFECT_RESULT BattleConditionCheck::DrawSkillConditions(Unit& attacker, Unit& targetUnit,
                                                                     const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  ActiveViewpoint holds{attacker, targetUnit, conditionSet};
  auto failure = ACTIVE_SKILL_EFFECT_RESULT::MISS;
  bool isMet = AllConditionsHold(conditionSet.Packages, [&](const auto& package, bool hasPassed) {
    if (package.ConditionType == SELF_ROLE_TYPE_RIDER || package.ConditionType == SELF_ROLE_TYPE_TAVRN) return false;
    if (!holds(package, hasPassed)) return false;
    if (package.ConditionType != ANOMALY_RATE) return true;
    auto anomaly = BattleConditions::GrantedAnomalyWithPops(conditionSet, attacker, EnumBattleTiming::NONE);
    if (SkillEffects::CanGetAnomaly(anomaly, targetUnit)) return true;
    failure = ACTIVE_SKILL_EFFECT_RESULT::BLOCKED;
    return false;
  });
  return isMet ? ACTIVE_SKILL_EFFECT_RESULT::SUCCESS : failure;
}

bool BattleConditionCheck::DrawPassiveConditions(Unit& unit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Packages, [&](const auto& package, bool hasPassed) {
    EnumBattleConditionType kind = package.ConditionType;
    if (kind != SELF_ACTION_UNIT && kind != SELF_SKILL_TARGET && !IsConditionOfTarget(package))
      return CommonConditionHolds(package, unit, unit, hasPassed);
    Log::Error(
        Format("特性の効果付与条件チェック、自身のみが対象になるチェックのみでは対象の状態を見る条件は使用しない。\nTyp"
               "e : {0}",
               kind));
    return false;
  });
}

bool BattleConditionCheck::DrawAttackerConditions(Unit& actingUnit, const BattleConditionSet& conditionSet) {
  using enum EnumBattleConditionType;
  return AllConditionsHold(conditionSet.Packages, [&](const auto& package, bool hasPassed) {
    if (package.ConditionType == SELF_ACTION_UNIT) return true;
    if (package.ConditionType == ANOMALY_RATE)
      return BattleConditions::DrawAnomaly(conditionSet, package, actingUnit, actingUnit, EnumBattleTiming::NONE);
    auto holdsFor = [&](Unit* target) { return CommonConditionHolds(package, actingUnit, *target, hasPassed); };
    // A condition about the targets counts only as the first of its set.
    if (IsConditionOfTarget(package)) return hasPassed || std::ranges::any_of(actingUnit.TargetUnitList, holdsFor);
    return holdsFor(&actingUnit);
  });
}

bool BattleConditionCheck::DrawTargetConditions(Unit& targetUnit, Unit& actingUnit,
                                                const BattleConditionSet& conditionSet, EnumBattleTiming timing) {
  return AllConditionsHold(conditionSet.Packages, [&](const auto& package, bool hasPassed) {
    switch (package.ConditionType) {
      using enum EnumBattleConditionType;
      case SKILL_TARGET:
        return hasPassed;
      case SELF_SKILL_TARGET:
        return BattleConditions::IsTargetOfOpponent(targetUnit, actingUnit);
      case ANOMALY_RATE:
        return BattleConditions::DrawAnomaly(conditionSet, package, actingUnit, targetUnit, timing);
      default:
        return !IsConditionOfTarget(package) && CommonConditionHolds(package, targetUnit, actingUnit, hasPassed);
    }
  });
}

bool BattleConditionBeforeDamageCheck::DrawConditions(const BattleConditionBeforeDamageSet& conditionSet,
                                                      const BaseBattleUnit& unit, const BaseBattleUnit& targetUnit,
                                                      bool isAttack) {
  return AllConditionsHold(conditionSet.Packages, [&](const auto& package, bool hasPassed) {
    if (ConditionTest test = ConditionLineOf(package.ConditionType).test)
      return test({unit, targetUnit, package.Type, package.Type2, package.Amount, isAttack});
    BATTLE_TRACE("{0}", NoConditionWasSet);
    return hasPassed;
  });
}

}  // namespace velden
