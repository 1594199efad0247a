// Decides whether a package of an active skill may be given to a unit, and hands it to its handler.
#pragma once
#include "combat/core/kinds.h"

namespace velden {

class BaseBattleUnit;
struct BattleActiveSkillEffectBeforeDamagePackage;
struct BattleActiveSkillEffectPackage;
struct BattleConditionSet;

// A kind without a handler is refused, with a warning.
struct ActiveEffectRules {
  using ACTIVE_SKILL_EFFECT_RESULT = velden::ACTIVE_SKILL_EFFECT_RESULT;
  using Package = BattleActiveSkillEffectPackage;
  using BeforeDamagePackage = BattleActiveSkillEffectBeforeDamagePackage;

  // Judged when the targets are fixed, which may draw; applied when it is shown. `hitNo` is the hit's number.
  static ACTIVE_SKILL_EFFECT_RESULT DrawResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit,
                                               const Package& package, const BattleConditionSet* conditionSet);
  static bool ApplyAfterDamage(const Package& package, BaseBattleUnit& targetUnit, BaseBattleUnit& attacker, int hitNo);
  static bool ReachesUnit(const Package& package, const BaseBattleUnit& unit);
  static bool IsUnprotected(const Package& package, BaseBattleUnit& unit);
  static bool IsOfUse(const Package& package, BaseBattleUnit& unit);

  // Judged, by the attacker's state alone, and applied while the damage is calculated.
  static ACTIVE_SKILL_EFFECT_RESULT CheckBeforeDamage(const BaseBattleUnit& attacker,
                                                      const BeforeDamagePackage& package);
  static bool ApplyBeforeDamage(const BeforeDamagePackage& package, BaseBattleUnit& attacker,
                                BaseBattleUnit& targetUnit);
};

}  // namespace velden
