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
    AddEffect(
        {row.EffectSubject, row.Value, static_cast<EnumAccessoryBattleEffectPassiveSkill>(row.PassiveSkillEffect)});
  };
  ForEachListedPackage<MasterAccessoryPassiveSet, MasterAccessoryPassivePackage>(
      effect->Id, "【List<MasterAccessoryPassiveSetRecord>】の読み込み失敗。",
      "【MasterAccessoryPassivePackageRecord】の読み込み失敗。", add);
}

void BattleAccessorySkill::AddEffect(const BattleAccessoryEffect& effect) {
  auto same = std::ranges::find_if(
      Effects, [&](auto& other) { return other.Kind == effect.Kind && other.Subject == effect.Subject; });
  if (same == Effects.end())
    Effects.push_back(effect);
  else
    same->Value += effect.Value;
}

}  // namespace velden
