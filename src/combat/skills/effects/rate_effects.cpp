// Effects that raise or lower a number which a later calculation reads.
#include "combat/skills/effects/handler_helpers.h"

namespace velden {
namespace {

void AddTempRate(COMBAT_RATE type, int amount, BaseBattleUnit& unit, const char* label = __builtin_FUNCTION()) {
  TraceGrant(unit, label);
  unit.CombatRates.AddTempRate(type, amount);
}

}  // namespace

void SkillEffects::RaiseDamageOnce(int amount, Unit& unit) { AddTempRate(COMBAT_RATE::DAMAGE_DEALT, amount, unit); }

void SkillEffects::CutDamageOnce(int amount, Unit& unit) { AddTempRate(COMBAT_RATE::DAMAGE_CUT, amount, unit); }

void SkillEffects::RaiseDamageTakenOnce(int amount, Unit& unit) { AddTempRate(COMBAT_RATE::DAMAGE_CUT, -amount, unit); }

void SkillEffects::RaiseHitChanceOnce(int amount, Unit& unit) { AddTempRate(COMBAT_RATE::HIT_CHANCE, amount, unit); }

void SkillEffects::RaiseCriticalChanceOnce(int amount, Unit& unit) {
  AddTempRate(COMBAT_RATE::CRITICAL_CHANCE, amount, unit);
}

void SkillEffects::RaiseHealReceivedOnce(int amount, Unit& unit) {
  AddTempRate(COMBAT_RATE::HEAL_RECEIVED, amount, unit);
}

void SkillEffects::RaiseHealGivenOnce(int amount, Unit& unit) { AddTempRate(COMBAT_RATE::HEAL_GIVEN, amount, unit); }

void SkillEffects::RaiseCriticalDamageOnce(int amount, Unit& unit) {
  AddTempRate(COMBAT_RATE::CRITICAL_DAMAGE_DEALT, amount, unit);
}

void SkillEffects::RaiseCriticalDamageTakenOnce(int amount, Unit& unit) {
  AddTempRate(COMBAT_RATE::CRITICAL_DAMAGE_TAKEN, amount, unit);
}

void SkillEffects::RaiseDamageOnTargetOnce(int amount, Unit& unit) {
  AddTempRate(COMBAT_RATE::DAMAGE_DEALT, amount, unit);
}

void SkillEffects::RaiseHealReceived(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.CombatRates.AddRate(COMBAT_RATE::HEAL_RECEIVED, amount);
}

void SkillEffects::UndoRaiseHealReceived(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.CombatRates.SubtractRate(COMBAT_RATE::HEAL_RECEIVED, amount);
}

void SkillEffects::RaiseHealGiven(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.CombatRates.AddRate(COMBAT_RATE::HEAL_GIVEN, amount);
}

void SkillEffects::UndoRaiseHealGiven(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.CombatRates.SubtractRate(COMBAT_RATE::HEAL_GIVEN, amount);
}

void SkillEffects::RaiseParam(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AddBaseParamRateAmount(type, amount);
}

void SkillEffects::UndoRaiseParam(int amount, EnumParameterType type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.SubtractBaseParamRateAmount(type, amount);
}

void SkillEffects::RaiseAttributeGuard(int amount, EnumAttribute type, Unit& unit) {
  TraceGrant(unit);
  unit.AttributeResistance.AddSkillAmount(type, amount);
}

void SkillEffects::UndoRaiseAttributeGuard(int amount, EnumAttribute type, Unit& unit) {
  TraceRemoval(unit);
  unit.AttributeResistance.SubtractSkillAmount(type, amount);
}

void SkillEffects::RaiseMaxSp(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.AddLastingParam(BASE_PARAM_TYPE::MAX_SP, amount);
}

void SkillEffects::RaiseSpPerTurn(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.TurnResetParams.AddParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER, amount);
}

}  // namespace velden
