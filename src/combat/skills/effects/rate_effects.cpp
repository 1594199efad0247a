// Effects that raise or lower a number which a later calculation reads.
#include "combat/skills/effects/handler_helpers.h"

namespace velden {
namespace {

void AddTempRate(BATTLE_DAMAGE_RATE_TYPE type, int amount, BaseBattleUnit& unit,
                 const char* label = __builtin_FUNCTION()) {
  TraceGrant(unit, label);
  unit.BattleDamageRate.AddTempRate(type, amount);
}

}  // namespace

void SkillEffects::RaiseDamageOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT, amount, unit);
}

void SkillEffects::CutDamageOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_CUT, amount, unit);
}

void SkillEffects::RaiseDamageTakenOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_CUT, -amount, unit);
}

void SkillEffects::RaiseHitChanceOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HIT_CHANCE, amount, unit);
}

void SkillEffects::RaiseCriticalChanceOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_CHANCE, amount, unit);
}

void SkillEffects::RaiseHealReceivedOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount, unit);
}

void SkillEffects::RaiseHealGivenOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount, unit);
}

void SkillEffects::RaiseCriticalDamageOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_DEALT, amount, unit);
}

void SkillEffects::RaiseCriticalDamageTakenOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_TAKEN, amount, unit);
}

void SkillEffects::RaiseDamageOnTargetOnce(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT, amount, unit);
}

void SkillEffects::RaiseHealReceived(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.BattleDamageRate.AddRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount);
}

void SkillEffects::UndoRaiseHealReceived(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.BattleDamageRate.SubtractRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount);
}

void SkillEffects::RaiseHealGiven(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.BattleDamageRate.AddRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount);
}

void SkillEffects::UndoRaiseHealGiven(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.BattleDamageRate.SubtractRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount);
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
  unit.AddLastingParam(BASE_PARAM_TYPE::MAXSP, amount);
}

void SkillEffects::RaiseTurnSp(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.TurnResetParams.AddParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER, amount);
}

}  // namespace velden
