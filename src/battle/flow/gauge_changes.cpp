// Plays the changes of HP and SP that effects have left on the units.
#include <functional>

#include "battle/flow/action_steps.h"
#include "battle/flow/changes.h"
#include "battle/flow/damage_shots.h"
#include "combat/core/trace.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/passive_pops.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

// The records that are played together: those of one type, on one side.
struct GaugeGroup {
  bool isPassive;
  HpSpChange::TYPE type = HpSpChange::TYPE::MAX;
  UnitList units;

  bool Has(const HpSpChange& record) const { return record.IsOfPassiveStep() == isPassive && record.Type == type; }
  const HpSpChange* FirstOf(const BaseBattleUnit& unit) const {
    for (const HpSpChange& record : unit.HpSpChanges)
      if (Has(record)) return &record;
    return nullptr;
  }
  UnitList UnitsHitBy(HpSpChange::CAUSE cause) const {
    return UnitsWhere(units, [&](auto& unit) { return FirstOf(unit)->Cause == cause; });
  }
};

void DropRecordsOfTheGone(const UnitList& units, bool isPassive) {
  for (BaseBattleUnit* unit : units)
    if (unit->IsDeadOrVanished())
      std::erase_if(unit->HpSpChanges, [&](const HpSpChange& record) { return record.IsOfPassiveStep() == isPassive; });
}

// Groups come by type, and the player's side before the enemies. Without units, nothing is left.
GaugeGroup NextGaugeGroup(const UnitList& units, bool isPassive) {
  GaugeGroup group{.isPassive = isPassive};
  for (const BaseBattleUnit* unit : units)
    for (const HpSpChange& record : unit->HpSpChanges)
      if (record.IsOfPassiveStep() == isPassive) group.type = std::min(group.type, record.Type);
  if (group.type == HpSpChange::TYPE::MAX) return group;
  UnitList holders = UnitsWhere(units, [&](auto& unit) { return group.FirstOf(unit) != nullptr; });
  UnitList players = UnitsOfSide(holders, /*isPlayerOrFriend=*/true);
  group.units = players.IsEmpty() ? holders : players;
  return group;
}

const BaseBattleUnit* BlasterOf(const BaseBattleUnit& unit) {
  for (const HpSpChange& record : unit.HpSpChanges)
    if (record.Cause == HpSpChange::CAUSE::INSTANT_BLAST)
      if (const BaseBattleUnit* blaster = unit.battle->units.GetBattleUnit(record.AttackerNo)) return blaster;
  return nullptr;
}

// Before the group's line, a separate one tells who sets off the blasts.
void AnnounceBlaster(const GaugeGroup& group) {
  UnitList blasted = group.UnitsHitBy(HpSpChange::CAUSE::INSTANT_BLAST);
  if (blasted.IsEmpty()) return;
  const BaseBattleUnit* blaster = BlasterOf(*blasted[0]);
  constexpr auto effect = EnumBattleEffectPassiveSkillEffect::IMMEDIATELY_BLAST_ANOMALY_BLAST;
  ShowCue(cue::BlastLine{blaster, blaster ? blaster->GetPassiveSkill(effect) : nullptr});
}

void AnnounceGaugeGroup(const GaugeGroup& group, const BaseBattleUnit* actingUnit) {
  using enum EnumBattleEffectActiveSkillEffect;
  constexpr std::array keyByType{HP_RECOVER, FIXED_DAMAGE, SP_RECOVER, SP_FIXED_DECREASE};
  UnitList slipped = group.UnitsHitBy(HpSpChange::CAUSE::SLIP_DAMAGE);
  UnitList blasted = group.UnitsHitBy(HpSpChange::CAUSE::INSTANT_BLAST);
  if (!slipped.IsEmpty())
    ShowCue(cue::SlipDamageLine{group.FirstOf(*slipped[slipped.Count() - 1])->Attribute, actingUnit, slipped});
  else if (!blasted.IsEmpty())
    ShowCue(cue::GroupLine{BattleAnnouncement::PASSIVE_BLAST, BlasterOf(*blasted[0]), blasted});
  else
    ShowCue(cue::ChangeLine{keyByType[SlotOf(group.type)], actingUnit, group.units});
}

void EnqueueGaugeGroup(BaseBattleUnit& unit, const GaugeGroup& group, BattleDamageReactions& reactions,
                       bool isTurnStart) {
  for (const HpSpChange& record : unit.HpSpChanges) {
    if (!group.Has(record)) continue;
    if (record.ShowsPopOfHealed) ShowPassivePop(unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
    if (record.ShowsPopOfHealer) ShowPassivePop(unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVER_UP);
    bool isCounted = record.Cause == HpSpChange::CAUSE::SLIP_DAMAGE;  // already, when it was calculated
    if (record.Type == HpSpChange::TYPE::DAMAGE_HP && !isCounted)
      unit.battle->missions.AddEffectDamageTaken(unit, record.Value);
    reactions.Enqueue(unit, record, isTurnStart);
    if (record.Type == HpSpChange::TYPE::DAMAGE_HP && record.Cause == HpSpChange::CAUSE::INSTANT_BLAST)
      unit.AnomalyState.RequestRecovery(AnomalyChange::CAUSE::ITSELF);
  }
  std::erase_if(unit.HpSpChanges, [&](const HpSpChange& record) { return group.Has(record); });
}

}  // namespace

// A reaction that is due waits only for the hits before it.
BattleTask BattleChanges::LandHits() { return reactions.LandDue(_course.actingUnit) ? BattleTask() : LandTheRest(); }

BattleTask BattleChanges::LandTheRest() {
  do co_await Idle(Lane::HIT);
  while (!reactions.LandDue(_course.actingUnit));
}

// No shot shows both sides. If both have changes, only the gauges appear.
BattleTask BattleChanges::AimAt(DAMAGE_CAMERA camera, Lane lane) {
  if (camera == DAMAGE_CAMERA::NONE) co_return;
  if (camera == DAMAGE_CAMERA::ALL)
    BATTLE_WARN("全体カメラは存在しません");
  else
    co_await BeginShowing(cue::DamageShot{camera}, lane);
  ShowCue(cue::Gauges{camera});
}

bool BattleChanges::HasHpSpChange(const BaseBattleUnit& unit, bool isPassive) {
  return std::ranges::count(unit.HpSpChanges, isPassive, &HpSpChange::IsOfPassiveStep) > 0;
}

void BattleChanges::DropVainRecoveries(bool isPassive) {
  using enum HpSpChange::TYPE;
  DropRecordsOfTheGone(AllUnits(), isPassive);
  for (BaseBattleUnit* unit : AllUnits()) {
    bool isHpFull = unit->Hp >= unit->MaxHp();
    bool isSpFull = unit->Sp >= unit->MaxSp();
    std::erase_if(unit->HpSpChanges, [&](const HpSpChange& record) {
      return record.IsOfPassiveStep() == isPassive && ((record.Type == RECOVER_HP && isHpFull) ||
                                                       (record.Type == RECOVER_SP && isSpFull && !record.MayExceedMax));
    });
  }
}

BattleTask BattleChanges::AimAtGaugeChanges(bool isPassive) {
  UnitList units = UnitsWhere(AllUnits(), [&](auto& unit) { return HasHpSpChange(unit, isPassive); });
  return AimAt(CameraOfUnits(units), Lane::SHOT);
}

bool BattleChanges::HasWork() const {
  return BattleCommon::View || reactions.HasWork() ||
         FirstUnitWhere(AllUnits(), std::mem_fn(&UnitActionState::HasChanges));
}

// Plays group by group. Whoever falls is announced before the next group.
BattleTask BattleChanges::PlayGaugeChanges(bool isPassive, const UnitList& units, bool isTurnStart) {
  bool hasLines = BattleCommon::View && !isTurnStart;
  for (;;) {
    co_await LandHits();
    co_await MessageRead(Lane::GAUGE);
    if (AnnounceNewlyFallen()) continue;
    DropRecordsOfTheGone(units, isPassive);
    GaugeGroup group = NextGaugeGroup(units, isPassive);
    if (group.units.IsEmpty()) co_return;
    if (hasLines) {
      AnnounceBlaster(group);
      co_await MessageRead(Lane::GAUGE);
      AnnounceGaugeGroup(group, _course.actingUnit);
    }
    for (BaseBattleUnit* unit : group.units) EnqueueGaugeGroup(*unit, group, reactions, isTurnStart);
  }
}

}  // namespace velden
