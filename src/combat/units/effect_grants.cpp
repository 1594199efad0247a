// Judges the packages of an active skill for one target, and records on it what comes of each.
#include "combat/skills/active_effect.h"
#include "combat/skills/active_effect_process.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using GrantOutcome = BattleUnitActiveEffectPackageResultInfo::RESULT_TYPE;

GrantOutcome OutcomeOf(ACTIVE_SKILL_EFFECT_RESULT judged) {
  switch (judged) {
    case ACTIVE_SKILL_EFFECT_RESULT::SUCCESS:
      return GrantOutcome::HIT;
    case ACTIVE_SKILL_EFFECT_RESULT::MISS_OTHER:
      return GrantOutcome::INEFFECTIVE;
    case ACTIVE_SKILL_EFFECT_RESULT::MISS_INVALID:
      return GrantOutcome::INVALID;
    default:
      return GrantOutcome::MISS;
  }
}

void RecordGrant(BaseBattleUnit& target, const BattleActiveSkillEffectPackage& package, GrantOutcome outcome,
                 const BattleTargetUnitInfo& hit) {
  target.EffectResults.push_back(
      {&package, outcome, hit.AttackCount, hit.CoveredSkillUnitNo, hit.IgnoredCoverSkillUnitNo, hit.IsPassiveCover});
}

}  // namespace

void BattleUnitController::GrantActiveEffectsBeforeDamage(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit) {
  const BattleActiveSkillEffect* effect = attackUnit.ChosenSkill->ActiveEffect.get();
  if (!effect) return;
  if (!BattleConditionBeforeDamageCheck::DrawConditions(effect->BeforeDamageConditionSet, attackUnit, targetUnit,
                                                        /*isAttack=*/true))
    return;
  for (const auto& package : effect->BeforeDamageActiveEffectSet.BeforeDamageActiveEffectPackageList) {
    auto judged = BattleActiveSkillEffectProcess::CheckBeforeDamage(attackUnit, package);
    if (judged == ACTIVE_SKILL_EFFECT_RESULT::SUCCESS)
      BattleActiveSkillEffectProcess::ApplyBeforeDamage(package, attackUnit, targetUnit);
  }
}

void BattleUnitController::DrawEffectResults(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                                             const BattleActiveSkillEffect& activeEffect,
                                             const BattleTargetUnitInfo& hit) {
  auto judged = BattleConditionCheck::DrawSkillConditions(attackUnit, targetUnit, activeEffect.ConditionSet);
  const auto& set = activeEffect.ActiveEffectSet;
  for (std::size_t i = 0; i < set.ActiveEffectPackageList.size(); ++i) {
    const auto& package = set.ActiveEffectPackageList[i];
    if (judged == ACTIVE_SKILL_EFFECT_RESULT::MISS)
      RecordGrant(targetUnit, package, GrantOutcome::CONDITION, {.AttackCount = hit.AttackCount});
    else if (judged != ACTIVE_SKILL_EFFECT_RESULT::MISS_INVALID)
      DrawPackageResult(attackUnit, targetUnit, package, set.ConditionSetList.at(i), hit);
    else if (package.ActiveSkillEffect == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT)
      RecordGrant(targetUnit, package, GrantOutcome::INVALID, hit);
  }
}

void BattleUnitController::DrawPackageResult(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                                             const BattleActiveSkillEffectPackage& package,
                                             const BattleConditionSet& conditionSet, const BattleTargetUnitInfo& hit) {
  auto judged = BattleActiveSkillEffectProcess::DrawResult(attackUnit, targetUnit, package, &conditionSet);
  RecordGrant(targetUnit, package, OutcomeOf(judged), hit);
}

}  // namespace velden
