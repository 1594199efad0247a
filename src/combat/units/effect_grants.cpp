// Judges the packages of an active skill for one target, and records on it what comes of each.
#include "combat/skills/active_effect.h"
#include "combat/skills/active_effect_rules.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using GrantOutcome = EffectResult::RESULT_TYPE;

GrantOutcome OutcomeOf(ACTIVE_SKILL_EFFECT_RESULT judged) {
  switch (judged) {
    case ACTIVE_SKILL_EFFECT_RESULT::SUCCESS:
      return GrantOutcome::HIT;
    case ACTIVE_SKILL_EFFECT_RESULT::NO_USE:
      return GrantOutcome::INEFFECTIVE;
    case ACTIVE_SKILL_EFFECT_RESULT::BLOCKED:
      return GrantOutcome::INVALID;
    default:
      return GrantOutcome::MISS;
  }
}

void RecordGrant(BaseBattleUnit& target, const BattleActiveSkillEffectPackage& package, GrantOutcome outcome,
                 const HitTarget& hit) {
  target.EffectResults.push_back(
      {&package, outcome, hit.HitNo, hit.AimedUnitNo, hit.IgnoredCovererNo, hit.IsPassiveCover});
}

}  // namespace

void BattleUnitController::GrantActiveEffectsBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit) {
  const BattleActiveSkillEffect* effect = attacker.ChosenSkill->ActiveEffect.get();
  if (!effect) return;
  if (!BattleConditionBeforeDamageCheck::DrawConditions(effect->BeforeDamageConditionSet, attacker, targetUnit,
                                                        /*isAttack=*/true))
    return;
  for (const auto& package : effect->BeforeDamageActiveEffectSet.Packages) {
    auto judged = ActiveEffectRules::CheckBeforeDamage(attacker, package);
    if (judged == ACTIVE_SKILL_EFFECT_RESULT::SUCCESS)
      ActiveEffectRules::ApplyBeforeDamage(package, attacker, targetUnit);
  }
}

void BattleUnitController::DrawEffectResults(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit,
                                             const BattleActiveSkillEffect& activeEffect, const HitTarget& hit) {
  auto judged = BattleConditionCheck::DrawSkillConditions(attacker, targetUnit, activeEffect.ConditionSet);
  const auto& set = activeEffect.ActiveEffectSet;
  for (std::size_t i = 0; i < set.Packages.size(); ++i) {
    const auto& package = set.Packages[i];
    if (judged == ACTIVE_SKILL_EFFECT_RESULT::MISS)
      RecordGrant(targetUnit, package, GrantOutcome::CONDITION, {.HitNo = hit.HitNo});
    else if (judged != ACTIVE_SKILL_EFFECT_RESULT::BLOCKED)
      DrawPackageResult(attacker, targetUnit, package, set.ConditionSetList.at(i), hit);
    else if (package.ActiveSkillEffect == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT)
      RecordGrant(targetUnit, package, GrantOutcome::INVALID, hit);
  }
}

void BattleUnitController::DrawPackageResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit,
                                             const BattleActiveSkillEffectPackage& package,
                                             const BattleConditionSet& conditionSet, const HitTarget& hit) {
  auto judged = ActiveEffectRules::DrawResult(attacker, targetUnit, package, &conditionSet);
  RecordGrant(targetUnit, package, OutcomeOf(judged), hit);
}

}  // namespace velden
