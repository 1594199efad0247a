// The conditions that guard an effect or a passive skill. A set whose id the table hasn't is reported, and empty.
#pragma once
#include <vector>

#include "master/battle/conditions.h"

namespace velden {

struct BattleActiveSkillEffectBeforeDamageSet;
struct BattleActiveSkillEffectSet;

template <class Kind>
struct BattleConditionOf {
  String Id;
  Kind ConditionType{};
  std::uint32_t Type = 0, Type2 = 0, Amount = 0;
};
using BattleConditionPackage = BattleConditionOf<EnumBattleConditionType>;
using BattleConditionBeforeDamagePackage = BattleConditionOf<EnumBattleConditionBeforeDamageType>;

struct BattleConditionSet {
  BattleConditionSet() = default;
  BattleConditionSet(const String& id, const BattleActiveSkillEffectSet* activeSet);

  std::vector<BattleConditionPackage> BattleConditionPackageList;
  const BattleActiveSkillEffectSet* BattleActiveEffectSet = nullptr;  // that it guards

  String GetConditionInfoMessage(bool isNoneBlank, bool isRateBlank) const;
  String GetReleaseConditionInfoMessage() const;
};

struct BattleConditionBeforeDamageSet {
  BattleConditionBeforeDamageSet() = default;
  explicit BattleConditionBeforeDamageSet(const String& id);

  std::vector<BattleConditionBeforeDamagePackage> BeforeDamageConditionPackageList;
  const BattleActiveSkillEffectBeforeDamageSet* BeforeDamageActiveEffectSet = nullptr;  // that it guards

  String GetConditionInfoMessage(bool isNoneBlank, bool isRateBlank) const;
};

}  // namespace velden
