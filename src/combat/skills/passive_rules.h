// Switches passive skills on and off, fires them, and carries out their effects. Firing a skill only leaves a record on
// its owner and spends a use; the conductor executes the records later (passive_queue.h).
#pragma once
#include "combat/skills/passive_skill.h"

namespace velden {

class BaseBattleUnit;
struct FiredPassive;

struct PassiveSkillRules {
  enum class PERFORM_TYPE { NONE, POP_ONLY, SPECIAL, METAMORPHOSE };  // SPECIAL: a pop at a moment of its own

  // Skills with the timing IMMEDIATELY fire when they are switched on, and are undone when they are switched off.
  static void SwitchPassivesOn(const UnitList& units);
  static void SwitchPassivesOff(const UnitList& units);
  static void SwitchOffForNextWave(const UnitList& units);
  static void SwitchOffAll(BaseBattleUnit& unit);
  static void SwitchOffAllButReviving(BaseBattleUnit& unit);
  // Undoes what skills that are still on have given this unit. Switching them off later won't undo it again.
  static void TakeBackEffectsOn(BaseBattleUnit& unit);

  static void FirePassives(const UnitList& units, EnumBattleTiming timing);
  static void FirePassivesOf(BaseBattleUnit& unit, EnumBattleTiming timing);
  static void FireAfterDamage(BaseBattleUnit& attacker);  // the attacker's skills, then those of its targets
  // Fires the skills of both units before one attack on one target. With `isTargetOnly`, only the target's.
  static void FireBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, bool isTargetOnly, bool isSlip);

  // Guts and covers spend a use only when they have saved somebody, not when they fire.
  static void SpendGutsOrCover(BattlePassiveSkill& skill, BaseBattleUnit& unit, bool updatesIcon);

  static void RunPassive(BaseBattleUnit& owner, const FiredPassive& fired);
  static void RunPassiveBeforeDamage(BaseBattleUnit& owner, const FiredPassive& fired);

  static PERFORM_TYPE PerformTypeOfEffect(const BattlePassiveSkillEffects& effects);
  static PERFORM_TYPE BeforeDamagePerformTypeOf(const BattlePassiveSkillEffects& effects);
};

}  // namespace velden
