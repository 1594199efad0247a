// The conditions that guard an effect or a passive skill. A set holds when all its packages do; an empty one never
// holds. They are judged in condition_check.h, and put into words in texts/condition_texts.cpp.
#pragma once
#include <vector>

#include "master/battle/conditions.h"

namespace velden {

struct BattleActiveSkillEffectBeforeDamageSet;
struct BattleActiveSkillEffectSet;
struct BattlePassiveSkillEffectSet;

struct BattleConditionPackage {
  EnumBattleConditionType ConditionType{};
  std::uint32_t Type = 0, Type2 = 0;  // an ailment, a role, a bound: by the kind
  std::uint32_t Amount = 0;           // ten-thousandths, SP or turns
  int ActiveTurnNum = 0;

  // `isNoneBlank`: no condition gives no text. `isRateBlank`: a chance is told without its kind's wording.
  String Describe(bool isNoneBlank, bool isRateBlank) const;
  String DescribeRelease() const;
  static String ChanceText(std::uint32_t amount);
  static String WholePercentText(std::uint32_t amount);
};

struct BattleConditionSet {
  BattleConditionSet() = default;
  explicit BattleConditionSet(const String& id, const BattleActiveSkillEffectSet* activeSet = nullptr);

  std::vector<BattleConditionPackage> Packages;
  // What it guards, if either: they name the ailment of ANOMALY_RATE.
  const BattleActiveSkillEffectSet* BattleActiveEffectSet = nullptr;
  const BattlePassiveSkillEffectSet* BattlePassiveEffectSet = nullptr;

  bool NeverHolds() const {  // and draws nothing: such a set need not be judged
    return Packages.empty() || Packages.front().ConditionType == EnumBattleConditionType::FAIL;
  }
  String Describe(bool isNoneBlank, bool isRateBlank) const;
  String DescribeRelease() const;
};

// These are about two units, just before the damage between them is calculated.
struct BattleConditionBeforeDamagePackage {
  EnumBattleConditionBeforeDamageType ConditionType{};
  std::uint32_t Type = 0, Type2 = 0;
  std::uint32_t Amount = 0;

  String Describe(bool isNoneBlank, bool isRateBlank) const;
};

struct BattleConditionBeforeDamageSet {
  BattleConditionBeforeDamageSet() = default;
  explicit BattleConditionBeforeDamageSet(const String& id);

  std::vector<BattleConditionBeforeDamagePackage> Packages;
  const BattleActiveSkillEffectBeforeDamageSet* BeforeDamageActiveEffectSet = nullptr;

  bool NeverHolds() const {
    return Packages.empty() || Packages.front().ConditionType == EnumBattleConditionBeforeDamageType::FAIL;
  }
  String Describe(bool isNoneBlank, bool isRateBlank) const;
};

}  // namespace velden
