// A unit's base parameters, and the rates that change its damage and its chances. Amounts are ten-thousandths.
#pragma once
#include <array>

#include "combat/core/kinds.h"
#include "combat/core/rounding.h"
#include "combat/units/amounts.h"
#include "master/enums/characters.h"

namespace velden {

VELDEN_ENUM(BASE_PARAM_TYPE, MAX_HP, MAX_SP, ATTACK, DEFENSE, INTELLIGENCE, SPEED, TYPE_COUNT, NONE = -1)

class BattleUnitParam {
 public:
  static constexpr int MinParamValue = 1, MinParamRateValue = 1;
  static BASE_PARAM_TYPE GetBaseParamType(EnumParameterType paramType);
  bool operator==(const BattleUnitParam&) const = default;

  void SetupParam(int param);
  void ResetParam();  // except what accessories give, and what lasts for the whole battle
  void AddSkillParam(int param) { _addedBySkills += param; }
  void SubtractSkillParam(int param) { _addedBySkills -= param; }
  void AddLastingParam(int param) { _addedForWholeBattle += param; }
  void SubtractLastingParam(int param) { _addedForWholeBattle -= param; }
  void AddAccessoryParam(int param) { _addedByAccessories += param; }
  void AddSkillRateAmount(int amount);
  void SubtractSkillRateAmount(int amount) { AddSkillRateAmount(-amount); }

  int GetParam() const { return AtLeastOne(RoundTowardZero(GetParamRate() * static_cast<float>(Sum()))); }
  int GetParamHP() const { return AtLeastOne(RoundTowardZero(static_cast<double>(GetParamRate()) * Sum())); }
  int GetParamBase() const { return _baseParam; }
  float GetParamRate() const { return RateOf(_skillRateAmount); }

 private:
  friend UnitSnapshot;
  int Sum() const { return _baseParam + _addedBySkills + _addedForWholeBattle + _addedByAccessories; }
  int AtLeastOne(int value) const { return value > 0 ? value : TraceMinimum(value); }
  int TraceMinimum(int value) const;  // returns MinParamValue

  int _baseParam = 0;  // not stored: it comes from the build
  int _addedBySkills = 0, _addedForWholeBattle = 0, _skillRateAmount = 0, _addedByAccessories = 0;
};

enum class COMBAT_RATE {
  DAMAGE_DEALT,
  DAMAGE_CUT,
  HEAL_RECEIVED,
  HEAL_GIVEN,
  CRITICAL_CHANCE,
  HIT_CHANCE,
  CRITICAL_DAMAGE_DEALT,
  CRITICAL_DAMAGE_TAKEN,
  MAX
};

class BattleUnitCombatRates {
 public:
  using Kind = COMBAT_RATE;
  bool operator==(const BattleUnitCombatRates&) const = default;

  void AddAccessoryRate(Kind type, int amount) { Of(type).AddFixedAmount(amount); }
  void AddRate(Kind type, int amount) { Of(type).AddSkillAmount(amount); }
  void SubtractRate(Kind type, int amount) { Of(type).SubtractSkillAmount(amount); }
  void AddTempRate(Kind type, int amount) { Of(type).AddTempAmount(amount); }
  void SubtractTempRate(Kind type, int amount) { Of(type).SubtractTempAmount(amount); }
  float GetRate(Kind type) const { return RateOf(_rateAmounts[SlotOf(type)].GetAmount()); }

  static bool IsAttribute(EnumAttribute type);
  void AddAccessoryAttributeDamageUp(EnumAttribute type, int amount);
  void AddAccessoryAttributeDamageDown(EnumAttribute type, int amount);
  float GetAttributeDamageUpRate(EnumAttribute type) const;  // neither is below 0
  float GetAttributeDamageDownRate(EnumAttribute type) const;

  void ResetSkillAmountAll();
  void ResetTempAmountAll();

 private:
  friend UnitSnapshot;
  BattleSkillEffectAmount& Of(Kind type) { return _rateAmounts[SlotOf(type)]; }

  std::array<BattleSkillEffectAmount, SlotOf(Kind::MAX)> _rateAmounts;
  std::array<BattleSkillEffectAmount, SlotOf(EnumAttribute::MAX)> _attributeDamageUpAmounts,
      _attributeDamageDownAmounts;
};

// Chances added to rank effects, for ATTACK to HIT.
class AddedRankChances {
 public:
  enum class ParamType { NONE = -1, ATTACK, DEFENSE, INTELLIGENCE, SPEED, HIT, MAX };
  static ParamType ParamTypeOf(EnumParameterType type);

  void AddSkillAmount(EnumParameterType type, int amount);
  void AddAccessoryAmount(EnumParameterType type, int amount);
  void AddTempAmount(EnumParameterType type, int amount);
  void AddTempAmountForAll(int amount) { _chanceOfAll.AddTempAmount(amount); }
  void ResetSkillAmount() { ResetSkillAmounts(_rates); }
  void ResetTempAmount();
  float AddedChanceOf(EnumParameterType type) const;  // neither is below 0
  float AddedChanceOfAll() const;

 private:
  BattleSkillEffectAmount* Find(EnumParameterType type);

  std::array<BattleSkillEffectAmount, SlotOf(ParamType::MAX)> _rates;
  BattleSkillEffectAmount _chanceOfAll;
};

struct UnitRankChances {
  AddedRankChances RankUps, RankDowns;

  static bool IsParameter(EnumParameterType type);
  void ResetTempAmountAll();
};

}  // namespace velden
