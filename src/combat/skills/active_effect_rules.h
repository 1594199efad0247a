// Decides whether an effect of an active skill may be given to a unit, and hands it to its handler.
#pragma once
#include "combat/core/kinds.h"

namespace velden {

class BaseBattleUnit;
struct ActiveEffectBeforeDamage;
struct ActiveEffect;
struct BattleConditionSet;

// Kinds without a handler are refused, with a warning.
struct ActiveEffectRules {
  using Effect = ActiveEffect;
  using EffectBeforeDamage = ActiveEffectBeforeDamage;

  // DrawResult decides the outcome of an effect as soon as its targets are known. ApplyAfterDamage applies it when it
  // is shown. `hitNo` is the number of the hit that it follows.
  static EFFECT_OUTCOME DrawResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, const Effect& effect,
                                   const BattleConditionSet* conditionSet);
  static bool ApplyAfterDamage(const Effect& effect, BaseBattleUnit& targetUnit, BaseBattleUnit& attacker, int hitNo);
  static bool ReachesUnit(const Effect& effect, const BaseBattleUnit& unit);
  static bool IsUnprotected(const Effect& effect, BaseBattleUnit& unit);
  static bool IsOfUse(const Effect& effect, BaseBattleUnit& unit);

  // For the damage calculation. The check looks only at the attacker's state.
  static EFFECT_OUTCOME CheckBeforeDamage(const BaseBattleUnit& attacker, const EffectBeforeDamage& effect);
  static bool ApplyBeforeDamage(const EffectBeforeDamage& effect, BaseBattleUnit& attacker, BaseBattleUnit& targetUnit);
};

}  // namespace velden
