#include "combat/units/params.h"

#include <algorithm>

#include "combat/core/trace.h"

namespace velden {
namespace {

float PositiveRateOf(const BattleSkillEffectAmount& amount) { return std::max(0.0f, RateOf(amount.GetAmount())); }

}  // namespace

int BattleSkillEffectAmount::WarnOfFloor() const {
  BATTLE_WARN("RateAmountが【{0}】未満になりました。\n_fixedAmount : {1}\n_skillAmount : {2}\n", _minAmount,
              _fixedAmount, _skillAmount);
  return _minAmount;
}

BASE_PARAM_TYPE BattleUnitParam::GetBaseParamType(EnumParameterType paramType) {
  switch (paramType) {
    case EnumParameterType::ATTACK:
      return BASE_PARAM_TYPE::ATTACK;
    case EnumParameterType::DEFENSE:
      return BASE_PARAM_TYPE::DEFENSE;
    case EnumParameterType::INTELLIGENCE:
      return BASE_PARAM_TYPE::INTELLIGENCE;
    case EnumParameterType::SPEED:
      return BASE_PARAM_TYPE::SPEED;
    case EnumParameterType::HP:
      return BASE_PARAM_TYPE::MAX_HP;
    default:
      return BASE_PARAM_TYPE::NONE;
  }
}

void BattleUnitParam::SetupParam(int param) {
  *this = {};
  _baseParam = param;
  ResetParam();
}

void BattleUnitParam::ResetParam() {
  _addedBySkills = 0;
  _skillRateAmount = 10000;
}

void BattleUnitParam::AddSkillRateAmount(int amount) {
  BATTLE_TRACE("パラメーターの強化レートの更新\n変化前 : {0}\n変化後 : {1}", _skillRateAmount,
               _skillRateAmount + amount);
  _skillRateAmount += amount;
  if (_skillRateAmount > 0) return;
  BATTLE_TRACE("passiveRateAmountが最低値以下になりました. (Rate : {0})\n", _skillRateAmount);
  _skillRateAmount = MinParamRateValue;
}

int BattleUnitParam::TraceMinimum(int value) const {
  BATTLE_TRACE(
      "パラメータが最低値以下になりました. (Param : {0})\n"
      "BaseParam : {1}  AddParam : {2}AddParamEver{3}  PassiveRate : {4}  AddAccessoryParam : {5}",
      value, _baseParam, _addedBySkills, _addedForWholeBattle, _skillRateAmount, _addedByAccessories);
  return MinParamValue;
}

bool BattleUnitCombatRates::IsAttribute(EnumAttribute type) {
  if (type > EnumAttribute::NONE && type < EnumAttribute::MAX) return true;
  Log::Warning(Format("不正な属性が指定されました。\n{0}", NameOf(type)));
  return false;
}

void BattleUnitCombatRates::AddAccessoryAttributeDamageUp(EnumAttribute type, int amount) {
  if (IsAttribute(type)) _attributeDamageUpAmounts[SlotOf(type)].AddFixedAmount(amount);
}

void BattleUnitCombatRates::AddAccessoryAttributeDamageDown(EnumAttribute type, int amount) {
  if (IsAttribute(type)) _attributeDamageDownAmounts[SlotOf(type)].AddFixedAmount(amount);
}

float BattleUnitCombatRates::GetAttributeDamageUpRate(EnumAttribute type) const {
  return IsAttribute(type) ? PositiveRateOf(_attributeDamageUpAmounts[SlotOf(type)]) : 0;
}

float BattleUnitCombatRates::GetAttributeDamageDownRate(EnumAttribute type) const {
  return IsAttribute(type) ? PositiveRateOf(_attributeDamageDownAmounts[SlotOf(type)]) : 0;
}

void BattleUnitCombatRates::ResetSkillAmountAll() {
  ResetSkillAmounts(_rateAmounts, _attributeDamageUpAmounts, _attributeDamageDownAmounts);
}

// Attributes have no temporary shares.
void BattleUnitCombatRates::ResetTempAmountAll() { ResetTempAmounts(_rateAmounts); }

AddedRankChances::ParamType AddedRankChances::ParamTypeOf(EnumParameterType type) {
  if (!UnitRankChances::IsParameter(type)) return ParamType::NONE;
  if (type < EnumParameterType::ATTACK || type > EnumParameterType::HIT) return ParamType::NONE;
  return static_cast<ParamType>(SlotOf(type) - 1);
}

BattleSkillEffectAmount* AddedRankChances::Find(EnumParameterType type) {
  ParamType slot = ParamTypeOf(type);
  return slot == ParamType::NONE ? nullptr : &_rates[SlotOf(slot)];
}

void AddedRankChances::AddSkillAmount(EnumParameterType type, int amount) {
  if (auto* chance = Find(type)) chance->AddSkillAmount(amount);
}

void AddedRankChances::AddAccessoryAmount(EnumParameterType type, int amount) {
  if (auto* chance = Find(type)) chance->AddFixedAmount(amount);
}

void AddedRankChances::AddTempAmount(EnumParameterType type, int amount) {
  if (auto* chance = Find(type)) chance->AddTempAmount(amount);
}

void AddedRankChances::ResetTempAmount() {
  ResetTempAmounts(_rates);
  _chanceOfAll.ResetTempAmount();
}

float AddedRankChances::AddedChanceOf(EnumParameterType type) const {
  ParamType slot = ParamTypeOf(type);
  return slot == ParamType::NONE ? 0 : PositiveRateOf(_rates[SlotOf(slot)]);
}

float AddedRankChances::AddedChanceOfAll() const { return PositiveRateOf(_chanceOfAll); }

bool UnitRankChances::IsParameter(EnumParameterType type) {
  if (type != EnumParameterType::NONE && type != EnumParameterType::MAX) return true;
  Log::Warning(Format("不正なパラメータランクが指定されました。\n{0}", NameOf(type)));
  return false;
}

void UnitRankChances::ResetTempAmountAll() {
  RankUps.ResetTempAmount();
  RankDowns.ResetTempAmount();
}

}  // namespace velden
