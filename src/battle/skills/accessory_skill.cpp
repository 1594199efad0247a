#include "battle/skills/accessory_skill.h"

#include "master/accessories/accessory_passives.h"
#include "roster/party/table_lookups.h"

namespace velden {

BattleAccessorySkill::BattleAccessorySkill(const List<Ref<MasterAccessoryPassiveSkillRecord>>& skills) {
  for (auto& skill : skills) {
    auto effect = RowOf<MasterAccessoryPassiveEffect>(skill->PassiveEffect);
    if (!effect) continue;
    for (auto& row : GroupOf<MasterAccessoryPassiveSet>(effect->Id))
      if (auto package = RowOf<MasterAccessoryPassivePackage>(row.PackageId))
        AddEffectPackage({package->EffectSelectType, package->Value,
                          static_cast<EnumAccessoryBattleEffectPassiveSkill>(package->PassiveSkillEffect)});
  }
}

void BattleAccessorySkill::AddEffectPackage(const BattleAccessoryEffectPackage& package) {
  auto same = std::ranges::find_if(AccessoryEffectPackageList, [&](auto& other) {
    return other.AccessorySkillEffect == package.AccessorySkillEffect &&
           other.EffectSelectType == package.EffectSelectType;
  });
  if (same == AccessoryEffectPackageList.end())
    AccessoryEffectPackageList.push_back(package);
  else
    same->Value += package.Value;
}

void BattleAccessorySkill::GetAccessorySkillInfo(String& text) const {
  // TODO: each package's GetPackageInfoMessage, followed by a line break.
  text = "";
}

}  // namespace velden
