// The passive skills of a tag's accessories, merged into fixed bonuses.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "master/accessories/accessory_effects.h"

namespace velden {

struct MasterAccessoryPassiveSkillRecord;

struct BattleAccessoryEffectPackage {
  std::uint32_t EffectSelectType{};  // a parameter, an ailment or an attribute, by the kind
  std::uint32_t Value{};
  EnumAccessoryBattleEffectPassiveSkill AccessorySkillEffect{};
};

struct BattleAccessorySkill {
  explicit BattleAccessorySkill(const List<Ref<MasterAccessoryPassiveSkillRecord>>& skills);
  void AddEffectPackage(const BattleAccessoryEffectPackage& package);  // to the one of its kind and selection, if any
  void GetAccessorySkillInfo(String& text) const;                      // a line for each package

  std::vector<BattleAccessoryEffectPackage> AccessoryEffectPackageList;
};

}  // namespace velden
