#include "combat/skills/active_effect.h"

#include "basics/id.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/listed_rows.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {

bool BattleActiveSkillEffectPackage::IsTextOnlyEvent() const {
  return ActiveSkillEffect == EnumBattleEffectActiveSkillEffect::MSG_DISP_SELF;
}

bool BattleActiveSkillEffectPackage::ReachesTheDead() const {
  return std::ranges::count(BattleActiveSkillBase::RevivingEffects, ActiveSkillEffect) > 0;
}

BattleActiveSkillEffectPackage BattleActiveSkillEffectPackage::Copy(const BattleActiveSkillEffectPackage& source) {
  BattleActiveSkillEffectPackage copy = source;
  copy.SkillTarget = EnumBattleActiveSkillEffectTarget::NONE;
  return copy;
}

int BattleActiveSkillEffectPackage::TurnsItLasts() const {
  int turn = -1;
  if (!ReleaseConditionSet) return turn;
  for (const BattleConditionPackage& condition : ReleaseConditionSet->Packages)
    if (condition.ConditionType == EnumBattleConditionType::RELEASE_TURN) turn = static_cast<int>(condition.Amount);
  return turn;
}

BattleActiveSkillEffectSet::BattleActiveSkillEffectSet(const String& id) : Id(id) {
  constexpr auto NoRows = "【List<MasterBattleActiveEffectSetRecord>】の読み込み失敗。";
  for (const auto& row : ListedRows<MasterBattleActiveEffectSet>(id, NoRows)) {
    if (!IsId(row.Package)) continue;
    auto package = MasterBattleActiveEffectPackage::Instance().Get(row.Package);
    if (!package) {
      Log::Error(Format("【MasterBattleActiveEffectPackageRecord】の読み込み失敗。\nID : {0}", id));
      continue;
    }
    Packages.push_back({.Id = package->Id,
                        .ActiveSkillEffect = static_cast<EnumBattleEffectActiveSkillEffect>(package->ActiveSkillEffect),
                        .EffectSelectType = package->EffectSelectType,
                        .Value = package->Value,
                        .EffectType = static_cast<EnumBattleEffectType>(package->EffectType),
                        .ReleaseConditionSet = New<BattleConditionSet>(package->ReleaseConditionSet, nullptr),
                        .ActiveEffectSet = this,
                        .CanNotRemove = package->CanNotRemove != 0,
                        .SkillTarget = static_cast<EnumBattleActiveSkillEffectTarget>(row.TargetType)});
    ConditionSetList.emplace_back(row.ConditionSet, this);
  }
}

BattleActiveSkillEffectBeforeDamageSet::BattleActiveSkillEffectBeforeDamageSet(const String& id) : Id(id) {
  constexpr auto NoRows = "【List<MasterBattleActiveEffectBeforeDamageSetRecord>】の読み込み失敗。";
  for (const auto& row : ListedRows<MasterBattleActiveEffectBeforeDamageSet>(id, NoRows)) {
    if (!IsId(row.Package)) continue;
    auto package = MasterBattleActiveEffectBeforeDamagePackage::Instance().Get(row.Package);
    if (!package) {
      Log::Error(Format("【MasterBattleActiveEffectBeforeDamagePackageRecord】の読み込み失敗。\nID : {0}", id));
      continue;
    }
    Packages.push_back({.Id = package->Id,
                        .ActiveSkillEffect = static_cast<EnumBattleEffectBeforeDamageActiveSkillEffect>(
                            package->BeforeDamageActiveSkillEffect),
                        .EffectSelectType = package->EffectSelectType,
                        .Value = package->Value,
                        .BeforeDamageActiveEffectSet = this});
  }
}

BattleActiveSkillEffect::BattleActiveSkillEffect(const MasterBattleActiveEffectRecord& record)
    : Id(record.Id),
      EffectName(record.EffectName),
      ActiveEffectSet(record.PackageId),
      SkillTarget(static_cast<EnumBattleActiveSkillEffectTarget>(record.TargetType)),
      ConditionSet(record.ConditionSet, &ActiveEffectSet),
      BeforeDamageActiveEffectSet(record.BeforeDamagePackageId),
      BeforeDamageConditionSet(record.BeforeDamageConditionSet) {
  BeforeDamageConditionSet.BeforeDamageActiveEffectSet = &BeforeDamageActiveEffectSet;
}

}  // namespace velden
