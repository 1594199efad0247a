#include "combat/skills/active_effect.h"

#include "basics/id.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/listed_rows.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {

bool ActiveEffect::IsTextOnly() const { return Kind == EnumBattleEffectActiveSkillEffect::MSG_DISP_SELF; }

bool ActiveEffect::ReachesTheDead() const {
  return std::ranges::count(BattleActiveSkillBase::RevivingEffects, Kind) > 0;
}

ActiveEffect ActiveEffect::CopyWithoutTarget(const ActiveEffect& source) {
  ActiveEffect copy = source;
  copy.Target = EnumBattleActiveSkillEffectTarget::NONE;
  return copy;
}

int ActiveEffect::TurnsItLasts() const {
  int turn = -1;
  if (!EndConditionSet) return turn;
  for (const BattleCondition& condition : EndConditionSet->Conditions)
    if (condition.ConditionType == EnumBattleConditionType::RELEASE_TURN) turn = static_cast<int>(condition.Amount);
  return turn;
}

ActiveEffectList::ActiveEffectList(const String& id) : Id(id) {
  constexpr auto NoRows = "【List<MasterBattleActiveEffectSetRecord>】の読み込み失敗。";
  for (const auto& row : ListedRows<MasterBattleActiveEffectSet>(id, NoRows)) {
    if (!IsId(row.Package)) continue;
    auto columns = MasterBattleActiveEffectPackage::Instance().Get(row.Package);
    if (!columns) {
      Log::Error(Format("【MasterBattleActiveEffectPackageRecord】の読み込み失敗。\nID : {0}", id));
      continue;
    }
    Effects.push_back({.Id = columns->Id,
                       .Kind = static_cast<EnumBattleEffectActiveSkillEffect>(columns->ActiveSkillEffect),
                       .Subject = columns->EffectSubject,
                       .Value = columns->Value,
                       .Staging = static_cast<EnumBattleEffectType>(columns->EffectType),
                       .EndConditionSet = New<BattleConditionSet>(columns->ReleaseConditionSet, nullptr),
                       .OutlastsClearing = columns->OutlastsClearing != 0,
                       .Target = static_cast<EnumBattleActiveSkillEffectTarget>(row.TargetType)});
    ConditionSetList.emplace_back(row.ConditionSet, this);
  }
}

ActiveEffectBeforeDamageList::ActiveEffectBeforeDamageList(const String& id) : Id(id) {
  constexpr auto NoRows = "【List<MasterBattleActiveEffectBeforeDamageSetRecord>】の読み込み失敗。";
  for (const auto& row : ListedRows<MasterBattleActiveEffectBeforeDamageSet>(id, NoRows)) {
    if (!IsId(row.Package)) continue;
    auto columns = MasterBattleActiveEffectBeforeDamagePackage::Instance().Get(row.Package);
    if (!columns) {
      Log::Error(Format("【MasterBattleActiveEffectBeforeDamagePackageRecord】の読み込み失敗。\nID : {0}", id));
      continue;
    }
    Effects.push_back(
        {.Id = columns->Id,
         .Kind = static_cast<EnumBattleEffectBeforeDamageActiveSkillEffect>(columns->BeforeDamageActiveSkillEffect),
         .Subject = columns->EffectSubject,
         .Value = columns->Value});
  }
}

SkillSideEffects::SkillSideEffects(const MasterBattleActiveEffectRecord& record)
    : Id(record.Id),
      EffectName(record.EffectName),
      AfterDamage(record.PackageId),
      Target(static_cast<EnumBattleActiveSkillEffectTarget>(record.TargetType)),
      AfterDamageConditionSet(record.ConditionSet, &AfterDamage),
      BeforeDamage(record.BeforeDamageSetId),
      BeforeDamageConditionSet(record.BeforeDamageConditionSet) {}

}  // namespace velden
