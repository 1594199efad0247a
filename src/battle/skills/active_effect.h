// What an active skill does besides its damage. Built once; result records point into it.
#pragma once
#include <vector>

#include "battle/skills/condition_set.h"
#include "master/battle/active_effects.h"

namespace velden {

struct BattleActiveSkillEffectPackage {
  String Id;
  EnumBattleEffectActiveSkillEffect ActiveSkillEffect{};
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 0;
  EnumBattleEffectType EffectType{};
  BattleConditionSet ReleaseConditionSet;
  bool CanNotRemove = false;
  EnumBattleActiveSkillEffectTarget SkillTarget{};
};

struct BattleActiveSkillEffectSet {
  String Id;
  std::vector<BattleActiveSkillEffectPackage> ActiveEffectPackageList;
  std::vector<BattleConditionSet> ConditionSetList;  // one for each package
};

struct BattleActiveSkillEffectBeforeDamagePackage {
  String Id;
};

struct BattleActiveSkillEffectBeforeDamageSet {
  String Id;
  std::vector<BattleActiveSkillEffectBeforeDamagePackage> BeforeDamageActiveEffectPackageList;
};

// TODO: build it from its row, with the before-damage packages and their conditions.
struct BattleActiveSkillEffect {
  String Id;
  String EffectName;
  BattleActiveSkillEffectSet ActiveEffectSet;
  EnumBattleActiveSkillEffectTarget SkillTarget{};
  BattleConditionSet ConditionSet;
  BattleActiveSkillEffectBeforeDamageSet BeforeDamageActiveEffectSet;
  BattleConditionBeforeDamageSet BeforeDamageConditionSet;
};

}  // namespace velden
