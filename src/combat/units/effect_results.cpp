// Decides the outcome of an active skill's effects on one target, and records it on the target. Effects before the
// damage are applied at once instead.
#include "combat/skills/active_effect.h"
#include "combat/skills/active_effect_rules.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

void AddEffectResult(BaseBattleUnit& target, const ActiveEffect& effect, EFFECT_OUTCOME outcome,
                     const PlannedHit& hit) {
  target.EffectResults.push_back(
      {&effect, outcome, hit.HitNo, hit.AimedUnitNo, hit.IgnoredCovererNo, hit.IsPassiveCover});
}

}  // namespace

void BattleUnits::GrantActiveEffectsBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit) {
  const SkillSideEffects* effects = attacker.ChosenSkill->Effects.get();
  if (!effects) return;
  if (!BattleConditionBeforeDamageCheck::DrawConditions(effects->BeforeDamageConditionSet, attacker, targetUnit,
                                                        /*isOwnerAttacking=*/true))
    return;
  for (const auto& effect : effects->BeforeDamage.Effects) {
    auto judged = ActiveEffectRules::CheckBeforeDamage(attacker, effect);
    if (judged == EFFECT_OUTCOME::HIT) ActiveEffectRules::ApplyBeforeDamage(effect, attacker, targetUnit);
  }
}

void BattleUnits::DrawEffectResults(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit,
                                    const SkillSideEffects& effects, const PlannedHit& hit) {
  auto judged = BattleConditionCheck::DrawSkillConditions(attacker, targetUnit, effects.AfterDamageConditionSet);
  const auto& set = effects.AfterDamage;
  for (std::size_t i = 0; i < set.Effects.size(); ++i) {
    const auto& effect = set.Effects[i];
    if (judged == EFFECT_OUTCOME::MISS)  // nothing is shown, so no cover is either
      AddEffectResult(targetUnit, effect, EFFECT_OUTCOME::CONDITION_FAILED, {.HitNo = hit.HitNo});
    else if (judged != EFFECT_OUTCOME::IMMUNE)
      DrawEffectResult(attacker, targetUnit, effect, set.ConditionSetList.at(i), hit);
    else if (effect.Kind == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT)  // what the target is immune to
      AddEffectResult(targetUnit, effect, EFFECT_OUTCOME::IMMUNE, hit);
  }
}

void BattleUnits::DrawEffectResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, const ActiveEffect& effect,
                                   const BattleConditionSet& conditionSet, const PlannedHit& hit) {
  auto judged = ActiveEffectRules::DrawResult(attacker, targetUnit, effect, &conditionSet);
  AddEffectResult(targetUnit, effect, judged, hit);
}

}  // namespace velden
