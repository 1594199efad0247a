#include "combat/skills/passive_skill.h"

#include <algorithm>

#include "combat/units/battle_units.h"
#include "engine/objects/log.h"
#include "master/battle/passive_skills.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

template <class Match>
bool AnyPassiveEffect(const BattlePassiveSkill& skill, Match match) {
  return skill.Effects && std::ranges::any_of(skill.Effects->AtTiming.Effects, match);
}

}  // namespace

BattlePassiveSkill::BattlePassiveSkill(const Record& record, ICON_TYPE type)
    : HasUseLimit(record.Count != 0),
      UsesLeft(record.Count),
      OffConditionSet(record.ReleaseConditionSetId),
      OnConditionSet(record.ConditionSetId),
      Id(record.Id),
      DisplayName(record.DisplayName),
      SkillIconType(type) {
  if (auto effect = MasterBattlePassiveEffect::Instance().Get(record.PassiveEffect))
    Effects = std::make_unique<BattlePassiveSkillEffects>(*effect, *this);
  else
    Log::Warning(Format("MasterBattleSkillPassiveRecordの取得失敗 : {0}", record.PassiveEffect));
}

bool BattlePassiveSkill::IsOffForGood(int turn) const {
  if (IsActive) return false;
  if (IsUsedUp()) return true;
  if (!Effects) return false;
  return std::ranges::any_of(Effects->AtTimingConditionSet.Conditions, [&](const auto& condition) {
    return condition.ConditionType == EnumBattleConditionType::BATTLE_TURN_WITHIN &&
           static_cast<int>(condition.Amount) < turn;
  });
}

bool BattlePassiveSkill::HasEffect(EnumBattleEffectPassiveSkillEffect kind, bool onlyIfOn) const {
  return (IsActive || !onlyIfOn) && AnyPassiveEffect(*this, [&](auto& effect) { return effect.Kind == kind; });
}

bool BattlePassiveSkill::HasEffect(EnumBattleEffectPassiveSkillEffect kind, std::uint32_t subject,
                                   bool onlyIfOn) const {
  return (IsActive || !onlyIfOn) &&
         AnyPassiveEffect(*this, [&](auto& effect) { return effect.Kind == kind && effect.Subject == subject; });
}

bool BattlePassiveSkill::HasBeforeDamageEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect kind) const {
  return Effects &&
         std::ranges::count(Effects->BeforeDamage.Effects, kind, &BattlePassiveSkillEffectBeforeDamage::Kind) > 0;
}

std::uint32_t BattlePassiveSkill::SumOfEffect(EnumBattleEffectPassiveSkillEffect kind) const {
  if (!Effects) return 0;
  std::uint32_t total = 0;
  for (const auto& effect : Effects->AtTiming.Effects)
    if (effect.Kind == kind) total += effect.Value;
  return total;
}

bool BattlePassiveSkill::HasEffectOfId(const String& effectId) const {
  return AnyPassiveEffect(*this, [&](auto& effect) { return effect.Id == effectId; });
}

void BattlePassiveSkill::ForgetFirings() {
  if (!Effects) return;
  for (auto& effect : Effects->BeforeDamage.Effects) effect.HasFiredInAction = false;
}

Ref<BattleInterruptionPassiveSkill> BattlePassiveSkill::ToRecord() const {
  auto record = New<BattleInterruptionPassiveSkill>();
  record->UsesLeft = UsesLeft;
  record->IsActive = IsActive;
  if (!Effects) return record;
  const auto& effects = Effects->AtTiming.Effects;
  record->PassiveEffectArray = Array<Ref<BattleInterruptionPassiveEffect>>::OfLength(static_cast<int>(effects.size()));
  for (int i = 0; i < std::ssize(effects); ++i) {
    const UnitList& reached = effects[i].TargetUnitList;
    auto numbers = Array<std::uint32_t>::OfLength(reached.Count());
    for (int place = 0; place < reached.Count(); ++place)
      numbers[place] = static_cast<std::uint32_t>(reached[place]->UnitNo);
    record->PassiveEffectArray[i] = New<BattleInterruptionPassiveEffect>(BattleInterruptionPassiveEffect{numbers});
  }
  return record;
}

void BattlePassiveSkill::Restore(const BattleInterruptionPassiveSkill& passiveSkill, const BattleUnits& units) {
  UsesLeft = passiveSkill.UsesLeft;
  IsActive = passiveSkill.IsActive != 0;
  if (!Effects || passiveSkill.PassiveEffectArray.IsNull()) return;
  auto& effects = Effects->AtTiming.Effects;
  if (passiveSkill.PassiveEffectArray.Length() != std::ssize(effects)) return;
  for (int i = 0; i < std::ssize(effects); ++i) {
    UnitList& reached = effects[i].TargetUnitList;
    reached.Clear();
    for (std::uint32_t unitNo : passiveSkill.PassiveEffectArray[i]->TargetUnitNoArray) {
      BaseBattleUnit* unit = units.GetBattleUnit(static_cast<int>(unitNo));
      if (unit && !reached.Contains(unit)) reached.Add(unit);  // an enemy of an earlier wave may be gone
    }
  }
}

}  // namespace velden
