#include "combat/skills/passive_effect.h"

#include <charconv>

#include "combat/skills/listed_rows.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

constexpr auto NoPassivePackage = "【MasterBattlePassiveEffectPackageRecord】の読み込み失敗。";

String PersonOrSpeciesName(const String& id) {
  if (MasterRiderCategory::Instance().ContainsKey(id)) return MasterRiderCategory::Instance().Get(id)->DisplayName;
  if (MasterTavrinCategory::Instance().ContainsKey(id)) return MasterTavrinCategory::Instance().Get(id)->DisplayName;
  return "";
}

BattlePassiveSkillEffectSet LoadEffectsAtTiming(const String& id, const BattlePassiveSkill& skill) {
  BattlePassiveSkillEffectSet set;
  auto add = [&](const auto& row) {
    set.Effects.push_back({.Id = row.Id,
                           .Kind = static_cast<EnumBattleEffectPassiveSkillEffect>(row.PassiveSkillEffect),
                           .Subject = row.EffectSubject,
                           .Value = row.Value,
                           .Target = static_cast<EnumBattleSkillTarget>(row.TargetType),
                           .TurnsItLasts = static_cast<int>(row.ReleaseTurn),
                           .OutlastsClearing = row.OutlastsClearing != 0,
                           .PassiveSkill = &skill});
  };
  ForEachListedPackage<MasterBattlePassiveEffectSet, MasterBattlePassiveEffectPackage>(
      id, "【List<MasterBattlePassiveEffectSetRecord>】の読み込み失敗。", NoPassivePackage, add);
  return set;
}

BattlePassiveSkillEffectBeforeDamageSet LoadEffectsBeforeDamage(const String& id) {
  using Kind = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  BattlePassiveSkillEffectBeforeDamageSet set;
  auto add = [&](const auto& row) {
    auto kind = static_cast<Kind>(row.PassiveSkillEffect);
    String turnsOrTargetId = row.Param1.IsNull() ? String("") : row.Param1;
    set.Effects.push_back(
        {.Id = row.Id,
         .Kind = kind,
         .Subject = row.EffectSubject,
         .Value = row.Value,
         .TurnsOrTargetId = turnsOrTargetId,
         .TargetName = kind == Kind::SPECIFIC_TARGET_DAMAGE_UP ? PersonOrSpeciesName(turnsOrTargetId) : String("")});
  };
  ForEachListedPackage<MasterBattlePassiveEffectBeforeDamageSet, MasterBattlePassiveEffectBeforeDamagePackage>(
      id, "【List<MasterBattlePassiveEffectBeforeDamageSetRecord>】の読み込み失敗。", NoPassivePackage, add);
  return set;
}

}  // namespace

int BattlePassiveSkillEffectBeforeDamage::Turns() const {
  int number = 0;
  std::string_view digits = TurnsOrTargetId.view();
  std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return number;
}

BattlePassiveSkillEffects::BattlePassiveSkillEffects(const MasterBattlePassiveEffectRecord& record,
                                                     const BattlePassiveSkill& skill)
    : Id(record.Id),
      Timing(static_cast<EnumBattleTiming>(record.TimingId)),
      BeforeDamageConditionSet(record.BeforeDamageConditionSetId),
      BeforeDamage(LoadEffectsBeforeDamage(record.BeforeDamageSetId)),
      AtTimingConditionSet(record.ConditionSetId),
      AtTiming(LoadEffectsAtTiming(record.SetId, skill)) {
  AtTimingConditionSet.GuardedPassiveEffects = &AtTiming;
}

}  // namespace velden
