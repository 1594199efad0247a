// Effects that raise or lower a number which a later calculation reads.
#include "combat/skills/effects/handler_helpers.h"

namespace velden {
namespace {

void AddTempRate(BATTLE_DAMAGE_RATE_TYPE type, int amount, BaseBattleUnit& unit,
                 const char* label = __builtin_FUNCTION()) {
  TraceGrant(unit, label);
  unit.BattleDamageRate.AddTempBattleDamageRateAmount(type, amount);
}

}  // namespace

void BattleSkillEffectProcess::Temp_Damage_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT, amount, unit);
}

void BattleSkillEffectProcess::Temp_Damage_Cut(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_CUT, amount, unit);
}

void BattleSkillEffectProcess::Temp_Receive_Damage_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_CUT, -amount, unit);
}

void BattleSkillEffectProcess::Temp_Hit_Rate_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HIT_CHANCE, amount, unit);
}

void BattleSkillEffectProcess::Temp_Critical_Rate_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_CHANCE, amount, unit);
}

void BattleSkillEffectProcess::Temp_Hp_Recovered_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount, unit);
}

void BattleSkillEffectProcess::Temp_Hp_Recover_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount, unit);
}

void BattleSkillEffectProcess::Temp_Critical_Damage_Rate_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_DEALT, amount, unit);
}

void BattleSkillEffectProcess::Temp_Receive_Critical_Damage_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_TAKEN, amount, unit);
}

void BattleSkillEffectProcess::Specific_Target_Damage_Up(int amount, Unit& unit) {
  AddTempRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT, amount, unit);
}

void BattleSkillEffectProcess::Hp_Recovered_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.BattleDamageRate.AddDamageRateAmount(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount);
}

void BattleSkillEffectProcess::Remove_Hp_Recovered_Up(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.BattleDamageRate.SubDamageRateAmount(BATTLE_DAMAGE_RATE_TYPE::HEAL_RECEIVED, amount);
}

void BattleSkillEffectProcess::Hp_Recover_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.BattleDamageRate.AddDamageRateAmount(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount);
}

void BattleSkillEffectProcess::Remove_Hp_Recover_Up(int amount, Unit& unit) {
  TraceRemoval(unit);
  unit.BattleDamageRate.SubDamageRateAmount(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN, amount);
}

void BattleSkillEffectProcess::Param_Up(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AddBaseParamRateAmount(type, amount);
}

void BattleSkillEffectProcess::Remove_Param_Up(int amount, EnumParameterType type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.SubBaseParamRateAmount(type, amount);
}

void BattleSkillEffectProcess::Attribute_Guard_Up(int amount, EnumAttribute type, Unit& unit) {
  TraceGrant(unit);
  unit.AttributeResistance.AddSkillAmount(type, amount);
}

void BattleSkillEffectProcess::Remove_Attribute_Guard_Up(int amount, EnumAttribute type, Unit& unit) {
  TraceRemoval(unit);
  unit.AttributeResistance.SubSkillAmount(type, amount);
}

void BattleSkillEffectProcess::Sp_Max_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.AddBaseParamEver(BASE_PARAM_TYPE::MAXSP, amount);
}

void BattleSkillEffectProcess::Turn_Start_Sp_Recover_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.TurnResetParams.AddParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER, amount);
}

}  // namespace velden
