// Whether the conditions of an effect or a passive skill hold. Packages are judged in order until one fails, so that
// the lotteries behind it draw nothing.
#pragma once
#include "combat/core/kinds.h"
#include "combat/skills/condition_set.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleTiming : std::int32_t;

struct BattleConditionCheck {
  using Unit = const BaseBattleUnit;

  // Of one package of an active skill, whose select type and kind come last.
  static bool DrawConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet,
                             std::uint32_t effectType, EnumBattleEffectActiveSkillEffect type);
  // Of a skill's whole effect. BLOCKED: the ailment's lottery was won, but the target is immune.
  static ACTIVE_SKILL_EFFECT_RESULT DrawSkillConditions(Unit& attacker, Unit& targetUnit,
                                                        const BattleConditionSet& conditionSet);

  // Of a passive skill: at its timing or for its switch; after its owner's attack; after an attack on its owner.
  static bool DrawPassiveConditions(Unit& unit, const BattleConditionSet& conditionSet);
  static bool DrawAttackerConditions(Unit& actingUnit, const BattleConditionSet& conditionSet);
  static bool DrawTargetConditions(Unit& targetUnit, Unit& actingUnit, const BattleConditionSet& conditionSet,
                                   EnumBattleTiming timing);
};

struct BattleConditionBeforeDamageCheck {
  // `unit` owns the conditions; `isAttack` tells whether it attacks the other or is attacked by it.
  static bool DrawConditions(const BattleConditionBeforeDamageSet& conditionSet, const BaseBattleUnit& unit,
                             const BaseBattleUnit& targetUnit, bool isAttack);
};

}  // namespace velden
