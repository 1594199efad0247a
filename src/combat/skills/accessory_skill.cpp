#include "combat/skills/accessory_skill.h"

#include "basics/id.h"
#include "combat/skills/listed_rows.h"
#include "master/accessories/accessory_passives.h"

namespace velden {

BattleAccessorySkill::BattleAccessorySkill(const List<Ref<Record>>& list) {
  for (const auto& record : list) AddSkill(*record);
}

void BattleAccessorySkill::AddSkill(const Record& record) {
  if (!IsId(record.PassiveEffect)) return;
  auto effect = MasterAccessoryPassiveEffect::Instance().Get(record.PassiveEffect);
  if (!effect) return;
  auto add = [&](const auto& row) {
    AddEffectPackage(
        {row.EffectSelectType, row.Value, static_cast<EnumAccessoryBattleEffectPassiveSkill>(row.PassiveSkillEffect)});
  };
  ForEachListedPackage<MasterAccessoryPassiveSet, MasterAccessoryPassivePackage>(
      effect->Id, "【List<MasterAccessoryPassiveSetRecord>】の読み込み失敗。",
      "【MasterAccessoryPassivePackageRecord】の読み込み失敗。", add);
}

void BattleAccessorySkill::AddEffectPackage(const BattleAccessoryEffectPackage& package) {
  auto same = std::ranges::find_if(Packages, [&](auto& other) {
    return other.AccessorySkillEffect == package.AccessorySkillEffect &&
           other.EffectSelectType == package.EffectSelectType;
  });
  if (same == Packages.end())
    Packages.push_back(package);
  else
    same->Value += package.Value;
}

}  // namespace velden
