// What each kind of condition tests, and how it is put into words.
#pragma once
#include "combat/skills/condition_set.h"

namespace velden {

class BaseBattleUnit;

// One condition, judged for two units.
struct ConditionCall {
  const BaseBattleUnit& self;  // owns the condition
  const BaseBattleUnit& other;
  std::uint32_t operand = 0, secondOperand = 0, amount = 0;
  bool isOwnerAttacking = true;  // false: `other` attacks `self`
  int turnsPassed = 0;
};
using ConditionTest = bool (*)(const ConditionCall&);

// What is inserted into the kind's text.
enum class ConditionWords {
  Unsupported,
  NoCondition,
  KeyAlone,
  Chance,
  HpRate,
  HpRange,
  Number,
  TurnRange,
  Anomaly,
  Attribute,
  AttributeAndCategory,
  Category,
  Parameter,
  Range,
  Role,
  SkillTarget,
  SkillType,
};

template <class Kind>
struct ConditionLine {
  Kind kind;
  ConditionTest test;  // null: condition_check.cpp judges it, depending on who asks
  ConditionWords words;
  bool isAboutOther = false;  // it looks only at the other unit
};

// Unknown kinds get the line of FAIL.
const ConditionLine<EnumBattleConditionType>& ConditionLineOf(EnumBattleConditionType kind);
const ConditionLine<EnumBattleConditionBeforeDamageType>& ConditionLineOf(EnumBattleConditionBeforeDamageType kind);

}  // namespace velden
