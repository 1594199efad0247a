// The conditions that guard an effect or a passive skill. A set holds when all its conditions do; an empty one never
// holds. They are judged in condition_check.h, and put into words in texts/condition_texts.cpp.
#pragma once
#include <vector>

#include "master/battle/conditions.h"

namespace velden {

struct ActiveEffectList;
struct BattlePassiveSkillEffectSet;

struct BattleCondition {
  EnumBattleConditionType ConditionType{};
  std::uint32_t Operand = 0, SecondOperand = 0;  // an ailment, a role, a bound, depending on its kind
  std::uint32_t Amount = 0;                      // ten-thousandths, SP or turns
  int TurnsPassed = 0;                           // always 0, as nothing counts the turns

  // `omitsNone`: a condition that asks for nothing has no text. `shortensChance`: a chance is only "30%の確率で",
  // without the text of its kind.
  String Describe(bool omitsNone, bool shortensChance) const;
  String DescribeEnd() const;
  static String ChanceText(std::uint32_t amount);
  static String WholePercentText(std::uint32_t amount);
};

struct BattleConditionSet {
  BattleConditionSet() = default;
  explicit BattleConditionSet(const String& id, const ActiveEffectList* activeSet = nullptr);

  std::vector<BattleCondition> Conditions;
  // The effects that the set guards; both may be null. An ANOMALY_RATE is the chance of the ailment that they inflict.
  const ActiveEffectList* GuardedActiveEffects = nullptr;
  const BattlePassiveSkillEffectSet* GuardedPassiveEffects = nullptr;

  bool NeverHolds() const {  // nor draws anything: such a set need not be judged
    return Conditions.empty() || Conditions.front().ConditionType == EnumBattleConditionType::FAIL;
  }
  String Describe(bool omitsNone, bool shortensChance) const;
  String DescribeEnd() const;
};

// These concern two units, just before the damage between them is calculated.
struct BattleConditionBeforeDamage {
  EnumBattleConditionBeforeDamageType ConditionType{};
  std::uint32_t Operand = 0, SecondOperand = 0;
  std::uint32_t Amount = 0;

  String Describe(bool omitsNone, bool shortensChance) const;
};

struct BattleConditionBeforeDamageSet {
  BattleConditionBeforeDamageSet() = default;
  explicit BattleConditionBeforeDamageSet(const String& id);

  std::vector<BattleConditionBeforeDamage> Conditions;

  bool NeverHolds() const {
    return Conditions.empty() || Conditions.front().ConditionType == EnumBattleConditionBeforeDamageType::FAIL;
  }
  String Describe(bool omitsNone, bool shortensChance) const;
};

}  // namespace velden
