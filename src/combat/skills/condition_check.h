// Tells whether the conditions of an effect or a passive skill hold. They are judged in order until one fails; those
// after it draw nothing.
#pragma once
#include "combat/core/kinds.h"
#include "combat/skills/condition_set.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleTiming : std::int32_t;

struct BattleConditionCheck {
  using Unit = const BaseBattleUnit;

  // For one effect of an active skill, with its subject and kind.
  static bool DrawConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet,
                             std::uint32_t subject, EnumBattleEffectActiveSkillEffect kind);
  // For everything that a skill does after its damage. IMMUNE: the ailment's chance came true, but the target is
  // immune.
  static EFFECT_OUTCOME DrawSkillConditions(Unit& attacker, Unit& targetUnit, const BattleConditionSet& conditionSet);

  // For a passive skill: at its timing and for its switches; after its owner's attack; after an attack on its owner.
  static bool DrawPassiveConditions(Unit& unit, const BattleConditionSet& conditionSet);
  static bool DrawAttackerConditions(Unit& actingUnit, const BattleConditionSet& conditionSet);
  static bool DrawTargetConditions(Unit& targetUnit, Unit& actingUnit, const BattleConditionSet& conditionSet,
                                   EnumBattleTiming timing);
};

struct BattleConditionBeforeDamageCheck {
  // `owner` has the conditions. It either attacks the other unit or is attacked by it.
  static bool DrawConditions(const BattleConditionBeforeDamageSet& conditionSet, const BaseBattleUnit& owner,
                             const BaseBattleUnit& other, bool isOwnerAttacking);
};

}  // namespace velden
