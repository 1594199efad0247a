// The changes of HP and SP that effects have left on the units are played.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/damage_shots.h"
#include "combat/core/trace.h"
#include "combat/skills/passive_pops.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using GaugeRecord = BattleUnitSkillEffectDamageResultInfo;

// The records that are played together: those of one type, on one side.
struct GaugeGroup {
  bool isPassive;
  GaugeRecord::TYPE type = GaugeRecord::TYPE::MAX;
  UnitList units;

  bool Has(const GaugeRecord& record) const { return record.IsOfPassiveStep() == isPassive && record.Type == type; }
  const GaugeRecord* FirstOf(const BaseBattleUnit& unit) const {
    for (const GaugeRecord& record : unit.SkillEffectDamageResultInfoList)
      if (Has(record)) return &record;
    return nullptr;
  }
  UnitList UnitsFrom(GaugeRecord::DAMAGE_TYPE source) const {
    return UnitsWhere(units, [&](auto& unit) { return FirstOf(unit)->DamageType == source; });
  }
};

void DropRecordsOfTheGone(const UnitList& units, bool isPassive) {
  for (BaseBattleUnit* unit : units)
    if (unit->IsDeadOrVanish())
      std::erase_if(unit->SkillEffectDamageResultInfoList,
                    [&](const GaugeRecord& record) { return record.IsOfPassiveStep() == isPassive; });
}

// By type, and the player's side before the enemies. It has no units once nothing is left.
GaugeGroup NextGaugeGroup(const UnitList& units, bool isPassive) {
  GaugeGroup group{.isPassive = isPassive};
  for (const BaseBattleUnit* unit : units)
    for (const GaugeRecord& record : unit->SkillEffectDamageResultInfoList)
      if (record.IsOfPassiveStep() == isPassive) group.type = std::min(group.type, record.Type);
  if (group.type == GaugeRecord::TYPE::MAX) return group;
  UnitList holders = UnitsWhere(units, [&](auto& unit) { return group.FirstOf(unit) != nullptr; });
  UnitList players = UnitsOfSide(holders, /*isPlayerOrFriend=*/true);
  group.units = players.IsEmpty() ? holders : players;
  return group;
}

const BaseBattleUnit* BlasterOf(const BaseBattleUnit& unit) {
  for (const GaugeRecord& record : unit.SkillEffectDamageResultInfoList)
    if (record.DamageType == GaugeRecord::DAMAGE_TYPE::PASSIVE_ANM_BLAST)
      if (const BaseBattleUnit* blaster = BattleCommon::UnitController->GetBattleUnit(record.AtkUnitNo)) return blaster;
  return nullptr;
}

// Blasts have a line of their own before the group's: who sets them off.
void AnnounceBlaster(const GaugeGroup& group) {
  UnitList blasted = group.UnitsFrom(GaugeRecord::DAMAGE_TYPE::PASSIVE_ANM_BLAST);
  if (blasted.IsEmpty()) return;
  const BaseBattleUnit* blaster = BlasterOf(*blasted[0]);
  constexpr auto effect = EnumBattleEffectPassiveSkillEffect::IMMEDIATELY_BLAST_ANOMALY_BLAST;
  ShowCue(cue::BlastLine{blaster, blaster ? blaster->GetPassiveSkill(effect) : nullptr});
}

void AnnounceGaugeGroup(const GaugeGroup& group, const BaseBattleUnit* actionUnit) {
  using enum EnumBattleEffectActiveSkillEffect;
  constexpr std::array keyByType{HP_RECOVER, FIXED_DAMAGE, SP_RECOVER, SP_FIXED_DECREASE};
  UnitList slipped = group.UnitsFrom(GaugeRecord::DAMAGE_TYPE::SLIP_DAMAGE);
  UnitList blasted = group.UnitsFrom(GaugeRecord::DAMAGE_TYPE::PASSIVE_ANM_BLAST);
  if (!slipped.IsEmpty())
    ShowCue(cue::SlipDamageLine{group.FirstOf(*slipped[slipped.Count() - 1])->Attribute, actionUnit, slipped});
  else if (!blasted.IsEmpty())
    ShowCue(cue::GroupLine{ANNOUNCE::PASSIVE_BLAST, BlasterOf(*blasted[0]), blasted});
  else
    ShowCue(cue::EffectLine{keyByType[SlotOf(group.type)], actionUnit, group.units});
}

void UnitHpSpDamageRecoverExe(BaseBattleUnit& unit, const GaugeGroup& group, BattleDamageReactions& reactions,
                              bool isTurnStart) {
  for (const GaugeRecord& record : unit.SkillEffectDamageResultInfoList) {
    if (!group.Has(record)) continue;
    if (record.IsRecoveredHpUpPassivePop) DispPopEx(unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
    if (record.IsRecoverHpUpPassivePop) DispPopEx(unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVER_UP);
    reactions.DelayDamageReaction(unit, record, isTurnStart);
    if (record.Type == GaugeRecord::TYPE::DAMAGE_HP && record.DamageType == GaugeRecord::DAMAGE_TYPE::PASSIVE_ANM_BLAST)
      unit.AnomalyState.RemoveCurrentAnomalyRequest(BattleUnitAnomalyResultInfo::SET_TYPE::DEFAULT);
  }
  std::erase_if(unit.SkillEffectDamageResultInfoList, [&](const GaugeRecord& record) { return group.Has(record); });
}

}  // namespace

// No shot holds both sides: then only the gauges come.
bool BattleController::SubPhasePreSetCamera(DAMAGE_CAM_NO camera, Lane lane) {
  if (camera == DAMAGE_CAM_NO::NONE) return true;
  if (camera == DAMAGE_CAM_NO::ALL)
    BATTLE_WARN("全体カメラは存在しません");
  else if (!AwaitShot(_at.isShotAsked, cue::DamageShot{camera}, lane))
    return false;
  ShowCue(cue::Gauges{camera});
  return true;
}

bool BattleController::HasGaugeRecord(const BaseBattleUnit& unit, bool isPassive) {
  return std::ranges::count(unit.SkillEffectDamageResultInfoList, isPassive, &GaugeRecord::IsOfPassiveStep) > 0;
}

bool BattleController::SubPhaseSkillDamagePreSetCamera(bool isPassive) {
  if (!BattleCommon::View) return true;
  UnitList units = UnitsWhere(AllUnits(), [&](auto& unit) { return HasGaugeRecord(unit, isPassive); });
  return SubPhasePreSetCamera(CameraOfUnits(units), Lane::SHOT);
}

// Group by group. Those who fall are announced before the next.
bool BattleController::SubPhaseSkillDamage(bool isPassive, const UnitList& targetUnitList, bool isTurnStart) {
  bool hasLines = BattleCommon::View && !isTurnStart;
  while (_reactions.Play(_actionUnit) && AwaitMessage(Lane::GAUGE)) {
    if (AnnounceDeadUnits()) continue;
    DropRecordsOfTheGone(targetUnitList, isPassive);
    GaugeGroup group = NextGaugeGroup(targetUnitList, isPassive);
    bool isTold = std::exchange(_at.isBlasterTold, false);
    if (group.units.IsEmpty()) return true;
    if (hasLines && !isTold) {
      AnnounceBlaster(group);
      _at.isBlasterTold = true;
      continue;
    }
    if (hasLines) AnnounceGaugeGroup(group, _actionUnit);
    for (BaseBattleUnit* unit : group.units) UnitHpSpDamageRecoverExe(*unit, group, _reactions, isTurnStart);
  }
  return false;
}

}  // namespace velden
