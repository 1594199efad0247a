#include "combat/skills/passive_skill.h"

#include <algorithm>

#include "combat/units/battle_unit_controller.h"
#include "engine/objects/log.h"
#include "master/battle/passive_skills.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

template <class Match>
bool AnyPassivePackage(const BattlePassiveSkill& skill, Match match) {
  return skill.PassiveEffect && std::ranges::any_of(skill.PassiveEffect->PassiveEffectSet.Packages, match);
}

}  // namespace

BattlePassiveSkill::BattlePassiveSkill(const Record& record, ICON_TYPE type)
    : HasUseLimit(record.Count != 0),
      Count(record.Count),
      OffConditionSet(record.ReleaseConditionSetId),
      OnConditionSet(record.ConditionSetId),
      Id(record.Id),
      DisplayName(record.DisplayName),
      SkillIconType(type) {
  if (auto effect = MasterBattlePassiveEffect::Instance().Get(record.PassiveEffect))
    PassiveEffect = std::make_unique<BattlePassiveSkillEffect>(*effect, *this);
  else
    Log::Warning(Format("MasterBattleSkillPassiveRecordの取得失敗 : {0}", record.PassiveEffect));
}

bool BattlePassiveSkill::IsOffForGood(int turn) const {
  if (IsActive) return false;
  if (IsUsedUp()) return true;
  if (!PassiveEffect) return false;
  return std::ranges::any_of(PassiveEffect->ConditionSet.Packages, [&](const auto& condition) {
    return condition.ConditionType == EnumBattleConditionType::BATTLE_TURN_WITHIN &&
           static_cast<int>(condition.Amount) < turn;
  });
}

bool BattlePassiveSkill::HasEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, bool onlyIfOn) const {
  return (IsActive || !onlyIfOn) &&
         AnyPassivePackage(*this, [&](auto& package) { return package.PassiveSkillEffect == passiveSkillEffect; });
}

bool BattlePassiveSkill::HasEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, std::uint32_t type,
                                   bool onlyIfOn) const {
  return (IsActive || !onlyIfOn) && AnyPassivePackage(*this, [&](auto& package) {
           return package.PassiveSkillEffect == passiveSkillEffect && package.EffectSelectType == type;
         });
}

bool BattlePassiveSkill::HasBeforeDamageEffect(
    EnumBattleEffectBeforeDamagePassiveSkillEffect passiveSkillEffect) const {
  return PassiveEffect && std::ranges::count(PassiveEffect->BeforeDamagePassiveEffectSet.Packages, passiveSkillEffect,
                                             &BattlePassiveSkillEffectBeforeDamagePackage::PassiveSkillEffect) > 0;
}

std::uint32_t BattlePassiveSkill::SumOfEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect) const {
  if (!PassiveEffect) return 0;
  std::uint32_t total = 0;
  for (const auto& package : PassiveEffect->PassiveEffectSet.Packages)
    if (package.PassiveSkillEffect == passiveSkillEffect) total += package.Value;
  return total;
}

bool BattlePassiveSkill::HasPackage(const String& packageId) const {
  return AnyPassivePackage(*this, [&](auto& package) { return package.Id == packageId; });
}

void BattlePassiveSkill::ForgetFirings() {
  if (!PassiveEffect) return;
  for (auto& package : PassiveEffect->BeforeDamagePassiveEffectSet.Packages) package.TimesFired = 0;
}

Ref<BattleInterruptionPassiveSkill> BattlePassiveSkill::ToRecord() const {
  auto record = New<BattleInterruptionPassiveSkill>();
  record->Count = Count;
  record->IsActive = IsActive;
  if (!PassiveEffect) return record;
  const auto& packages = PassiveEffect->PassiveEffectSet.Packages;
  record->PassivePackageArray =
      Array<Ref<BattleInterruptionPassivePackage>>::OfLength(static_cast<int>(packages.size()));
  for (int i = 0; i < std::ssize(packages); ++i) {
    const UnitList& reached = packages[i].TargetUnitList;
    auto numbers = Array<std::uint32_t>::OfLength(reached.Count());
    for (int place = 0; place < reached.Count(); ++place)
      numbers[place] = static_cast<std::uint32_t>(reached[place]->UnitNo);
    record->PassivePackageArray[i] = New<BattleInterruptionPassivePackage>(BattleInterruptionPassivePackage{numbers});
  }
  return record;
}

void BattlePassiveSkill::Restore(const BattleInterruptionPassiveSkill& passiveSkill,
                                 const BattleUnitController& units) {
  Count = passiveSkill.Count;
  IsActive = passiveSkill.IsActive != 0;
  if (!PassiveEffect || passiveSkill.PassivePackageArray.IsNull()) return;
  auto& packages = PassiveEffect->PassiveEffectSet.Packages;
  if (passiveSkill.PassivePackageArray.Length() != std::ssize(packages)) return;
  for (int i = 0; i < std::ssize(packages); ++i) {
    UnitList& reached = packages[i].TargetUnitList;
    reached.Clear();
    for (std::uint32_t unitNo : passiveSkill.PassivePackageArray[i]->TargetUnitNoArray) {
      BaseBattleUnit* unit = units.GetBattleUnit(static_cast<int>(unitNo));
      if (unit && !reached.Contains(unit)) reached.Add(unit);  // an enemy of an earlier wave may be gone
    }
  }
}

}  // namespace velden
