#include "battle/flow/presentation_plan.h"

#include "battle/flow/action_steps.h"
#include "battle/flow/damage_reactions.h"
#include "battle/flow/damage_shots.h"
#include "combat/battle.h"
#include "combat/skills/active_effect_rules.h"
#include "combat/skills/active_skill.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using PackageResult = EffectResult::RESULT_TYPE;

BaseBattleUnit& UnitOfTarget(const BattleUnitController& units, const HitTarget& target) {
  return *units.GetBattleUnit(target.UnitNo);
}

bool IsZombie(const BaseBattleUnit& unit) { return unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE); }

template <class Target>
bool IsRandomTarget(Target target) {
  return target == Target::ENEMY_RANDOM || target == Target::PLAYER_RANDOM;
}

void NoteCover(PlannedPackage& entry, PlannedPackage::UnitNumbers& covers, int unitNo, bool isPassive) {
  if (covers.Contains(unitNo)) return;
  covers.Add(unitNo);
  if (isPassive && !entry.PassiveCoverUnitNoList.Contains(unitNo)) entry.PassiveCoverUnitNoList.Add(unitNo);
}

void NoteCovers(const BattleUnitController& units, PlannedPackage& entry, const EffectResult& result) {
  if (const BaseBattleUnit* aimedAt = units.GetBattleUnit(result.AimedUnitNo)) {
    const auto& covered = aimedAt->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::COVERED);
    const auto& passiveCovered = aimedAt->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED);
    if (covered.IsActive)
      NoteCover(entry, entry.CoverSkillUnitNoList, covered.Param1, /*isPassive=*/false);
    else if (passiveCovered.IsActive)
      NoteCover(entry, entry.CoverSkillUnitNoList, passiveCovered.Param1, result.IsPassiveCover);
  }
  if (result.IgnoredCovererNo != -1)
    NoteCover(entry, entry.IgnoredCoverSkillUnitNoList, result.IgnoredCovererNo, result.IsPassiveCover);
}

void DropLostTargets(const BattleUnitController& units, PlannedPackage& entry, PlannedPackage::Targets& targets) {
  std::erase_if(targets, [&](const HitTarget& target) {
    const BaseBattleUnit& unit = UnitOfTarget(units, target);
    if (ActiveEffectRules::ReachesUnit(*entry.ActiveEffectPackage, unit))
      return unit.HasJustRisen || (&targets == &entry.HitUnitList && IsZombie(unit));
    for (auto* covers :
         {&entry.CoverSkillUnitNoList, &entry.IgnoredCoverSkillUnitNoList, &entry.PassiveCoverUnitNoList})
      covers->RemoveAll([&](int unitNo) { return unitNo == unit.UnitNo; });
    return true;
  });
}

// Other effects that come to nothing pass without a sign.
bool ShowsAsBlocked(const BattleActiveSkillEffectPackage& package, const BaseBattleUnit& unit) {
  using enum EnumBattleEffectActiveSkillEffect;
  auto kind = package.ActiveSkillEffect;
  bool raisesRank = kind == RANK_UP || kind == ATTRIBUTE_RANK_UP || kind == ATTRIBUTE_ATTACK_RANK_UP;
  return IsZombie(unit) || (raisesRank && unit.AnomalyState.CurrentAnomaly() == EnumBattleAnomaly::LACERATION);
}

}  // namespace

PACKAGE_HIT_TYPE PlannedPackage::FindHitType() const {
  if (!HitUnitList.empty()) return HIT_TYPE::HIT;
  if (!InvalidUnitList.empty()) return HIT_TYPE::INVALID;
  return IneffectiveUnitList.empty() ? HIT_TYPE::MISS : HIT_TYPE::INEFFECTIVE;
}

bool PlannedPackage::MovesCamera() const {
  return ActiveEffectPackage->ActiveSkillEffect != EnumBattleEffectActiveSkillEffect::ADD_SKILL_POWER;
}

UnitList PlannedPackage::UnitsOf(HIT_TYPE type, const UnitList& among) const {
  const Targets& missed = type == HIT_TYPE::INVALID ? InvalidUnitList : IneffectiveUnitList;
  const Targets& targets = type == HIT_TYPE::HIT ? HitUnitList : missed;
  return UnitsWhere(among, [&](const BaseBattleUnit& unit) {
    return std::ranges::count(targets, unit.UnitNo, &HitTarget::UnitNo) > 0;
  });
}

void PlannedPackage::CarryOut(BaseBattleUnit& attacker, const BattleActiveSkillEffectPackage& package) const {
  const BattleUnitController& units = attacker.battle->units;
  for (const HitTarget& target : HitUnitList) {
    BaseBattleUnit& unit = UnitOfTarget(units, target);
    ShowCue(cue::PackageEffect{&unit, &package, IsStaggered ? cue::DelayOfHit(target.HitNo) : 0});
    ActiveEffectRules::ApplyAfterDamage(package, unit, attacker, target.HitNo);
  }
  auto showBlocked = [&](auto& target) { ShowBlockedHit(UnitOfTarget(units, target), IsStaggered ? target.HitNo : 0); };
  for (const HitTarget& target : InvalidUnitList) showBlocked(target);
  for (const HitTarget& target : IneffectiveUnitList)
    if (ShowsAsBlocked(package, UnitOfTarget(units, target))) showBlocked(target);
}

void PresentationPlan::MakePlan(const BaseBattleUnit& actingUnit) {
  using Target = EnumBattleActiveSkillEffectTarget;
  const BattleActiveSkillBase& skill = *actingUnit.ChosenSkill;
  IsCameraPlaced = false;
  PerformType = PERFORM_TYPE::NONE;
  DamageCamera = DAMAGE_CAMERA::NONE;
  _count = 0;
  if (!skill.ActiveEffect) return;

  const BattleActiveSkillEffect& effect = *skill.ActiveEffect;
  DamageCamera = GetDamageCameraNumber(actingUnit, effect.SkillTarget);
  for (const BattleActiveSkillEffectPackage& package : effect.ActiveEffectSet.Packages) {
    Target target = effect.TargetOf(package);
    bool isRandom = target == Target::SKILL_TARGET ? IsRandomTarget(skill.Target) : IsRandomTarget(target);
    PlannedPackage& entry = AddEntry(package);
    entry.DamageCamera = GetDamageCameraNumber(actingUnit, target);
    Gather(entry, isRandom);
    Distribute(entry, isRandom);
    entry.HitType = entry.FindHitType();
  }
  PerformType = FindHitType();
  DropMisses();
}

PlannedPackage& PresentationPlan::AddEntry(const BattleActiveSkillEffectPackage& package) {
  if (_count == _entries.size()) _entries.emplace_back();
  PlannedPackage& entry = _entries[_count++];
  entry.ActiveEffectPackage = &package;
  entry.IsStaggered = false;
  for (auto* targets : {&entry.HitUnitList, &entry.IneffectiveUnitList, &entry.InvalidUnitList}) targets->clear();
  for (auto* covers : {&entry.CoverSkillUnitNoList, &entry.IgnoredCoverSkillUnitNoList, &entry.PassiveCoverUnitNoList})
    covers->Clear();
  return entry;
}

// A random package's results go by their hits, any other's by their units.
void PresentationPlan::Gather(PlannedPackage& entry, bool isRandom) {
  const BattleActiveSkillEffectPackage& package = *entry.ActiveEffectPackage;
  auto key = isRandom ? &GatheredResult::_count : &GatheredResult::_unitNo;
  _gathered.clear();
  for (BaseBattleUnit* unit : _units.AllUnitList) {
    for (EffectResult& result : unit->EffectResults) {
      if (result.ActiveEffectPackage != &package) continue;
      if (!ActiveEffectRules::ReachesUnit(package, *unit) && !unit->HasVanished()) {
        result.ResultType = PackageResult::MISS;
        continue;
      }
      if (result.ResultType == PackageResult::HIT && IsZombie(*unit) &&
          package.ActiveSkillEffect != EnumBattleEffectActiveSkillEffect::RUN_AWAY)
        result.ResultType = PackageResult::INEFFECTIVE;
      NoteCovers(_units, entry, result);
      GatheredResult data{result.ResultType, unit->UnitNo, result.HitNo};
      _gathered.insert(std::ranges::upper_bound(_gathered, data.*key, {}, key), data);
    }
  }
}

// A random package numbers all its targets, any other those of each unit.
void PresentationPlan::Distribute(PlannedPackage& entry, bool isRandom) const {
  int place = 0, previousUnitNo = -1;
  for (const GatheredResult& data : _gathered) {
    if (!isRandom && data._unitNo != previousUnitNo) place = 0;
    previousUnitNo = data._unitNo;
    if (place > 0) entry.IsStaggered = true;
    if (data._hitType == PackageResult::HIT) entry.HitUnitList.push_back({data._unitNo, place++});
    if (data._hitType == PackageResult::INVALID) entry.InvalidUnitList.push_back({data._unitNo, place++});
    if (data._hitType == PackageResult::INEFFECTIVE) entry.IneffectiveUnitList.push_back({data._unitNo, place++});
  }
}

void PresentationPlan::DropLost(const BaseBattleUnit& actingUnit) {
  if (!actingUnit.ChosenSkill->ActiveEffect) {
    PerformType = PERFORM_TYPE::NONE;
    DamageCamera = DAMAGE_CAMERA::NONE;
    return;
  }
  if (_count == 0) return;
  for (PlannedPackage& entry : std::span(_entries).first(_count)) {
    for (auto* targets : {&entry.HitUnitList, &entry.IneffectiveUnitList, &entry.InvalidUnitList})
      DropLostTargets(_units, entry, *targets);
    entry.HitType = entry.FindHitType();
  }
  PerformType = FindHitType();
  DropMisses();
}

auto PresentationPlan::FindHitType() const -> PERFORM_TYPE {
  auto any = [&](PACKAGE_HIT_TYPE type) { return std::ranges::count(Entries(), type, &PlannedPackage::HitType) > 0; };
  if (_count == 0) return PERFORM_TYPE::NONE;
  if (any(PACKAGE_HIT_TYPE::HIT)) return PERFORM_TYPE::HIT;
  if (any(PACKAGE_HIT_TYPE::INVALID)) return PERFORM_TYPE::INVALID;
  return any(PACKAGE_HIT_TYPE::MISS) ? PERFORM_TYPE::MISS : PERFORM_TYPE::INEFFECTIVE;
}

void PresentationPlan::DropMisses() {
  for (std::size_t i = _count; i-- > 0;)
    if (_entries[i].HitType == PACKAGE_HIT_TYPE::MISS) RemoveEntry(&_entries[i]);
}

const PlannedPackage* PresentationPlan::NextEntry(BattleActiveSkillEffectPackage::EVENT_TYPE type) const {
  for (const PlannedPackage& entry : Entries())
    if (entry.ActiveEffectPackage->GetEventType() == type) return &entry;
  return nullptr;
}

void PresentationPlan::RemoveEntry(const PlannedPackage* entry) {
  if (!entry) return;
  auto place = _entries.begin() + (entry - _entries.data());
  std::rotate(place, place + 1, _entries.begin() + static_cast<std::ptrdiff_t>(_count));
  --_count;
}

}  // namespace velden
