#include "battle/skills/passive_skill.h"

#include <algorithm>

#include "master/battle/passive_skills.h"

namespace velden {
namespace {

template <class Match>
bool AnyPassivePackage(const BattlePassiveSkill& skill, Match match) {
  return skill.PassiveEffect &&
         std::ranges::any_of(skill.PassiveEffect->PassiveEffectSet.PassiveEffectPackageList, match);
}

}  // namespace

// TODO: build its effect, and the conditions that switch it on and off.
BattlePassiveSkill::BattlePassiveSkill(const MasterBattlePassiveSkillRiderRecord& record, ICON_TYPE type)
    : Id(record.Id),
      DisplayName(record.DisplayName),
      Count(record.Count),
      IsCountCheck(record.Count != 0),
      SkillIconType(type) {}

bool BattlePassiveSkill::CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect,
                                               bool isActiveCheck) const {
  return (IsActive || !isActiveCheck) &&
         AnyPassivePackage(*this, [&](auto& package) { return package.PassiveSkillEffect == passiveSkillEffect; });
}

bool BattlePassiveSkill::CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect,
                                               std::uint32_t type, bool isActiveCheck) const {
  return (IsActive || !isActiveCheck) && AnyPassivePackage(*this, [&](auto& package) {
           return package.PassiveSkillEffect == passiveSkillEffect && package.EffectSelectType == type;
         });
}

// TODO: look among the before-damage packages.
bool BattlePassiveSkill::CheckExistBeforeDamageSkillEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect) const {
  return false;
}

std::uint32_t BattlePassiveSkill::GetExistSkillEffectTotalValue(
    EnumBattleEffectPassiveSkillEffect passiveSkillEffect) const {
  if (!PassiveEffect) return 0;
  std::uint32_t total = 0;
  for (const auto& package : PassiveEffect->PassiveEffectSet.PassiveEffectPackageList)
    if (package.PassiveSkillEffect == passiveSkillEffect) total += package.Value;
  return total;
}

bool BattlePassiveSkill::HasPackage(const String& packageId) const {
  return AnyPassivePackage(*this, [&](auto& package) { return package.Id == packageId; });
}

}  // namespace velden
