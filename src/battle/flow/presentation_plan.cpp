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

BaseBattleUnit& UnitOfTarget(const BattleUnits& units, const PlannedHit& target) {
  return *units.GetBattleUnit(target.UnitNo);
}

bool IsZombie(const BaseBattleUnit& unit) { return unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE); }

template <class Target>
bool IsRandomTarget(Target target) {
  return target == Target::ENEMY_RANDOM || target == Target::PLAYER_RANDOM;
}

void NoteCover(PlannedEffect& entry, PlannedEffect::UnitNumbers& covers, int unitNo, bool isPassive) {
  if (covers.Contains(unitNo)) return;
  covers.Add(unitNo);
  if (isPassive && !entry.PassiveCoverers.Contains(unitNo)) entry.PassiveCoverers.Add(unitNo);
}

void NoteCovers(const BattleUnits& units, PlannedEffect& entry, const EffectResult& result) {
  if (const BaseBattleUnit* aimedAt = units.GetBattleUnit(result.AimedUnitNo)) {
    const auto& covered = aimedAt->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::COVERED);
    const auto& passiveCovered = aimedAt->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED);
    if (covered.IsActive)
      NoteCover(entry, entry.Coverers, covered.Param1, /*isPassive=*/false);
    else if (passiveCovered.IsActive)
      NoteCover(entry, entry.Coverers, passiveCovered.Param1, result.IsPassiveCover);
  }
  if (result.IgnoredCovererNo != -1)
    NoteCover(entry, entry.IgnoredCoverers, result.IgnoredCovererNo, result.IsPassiveCover);
}

void DropFallenAndRisenTargets(const BattleUnits& units, PlannedEffect& entry, PlannedEffect::Targets& targets) {
  std::erase_if(targets, [&](const PlannedHit& target) {
    const BaseBattleUnit& unit = UnitOfTarget(units, target);
    if (ActiveEffectRules::ReachesUnit(*entry.Effect, unit))
      return unit.HasJustRisen || (&targets == &entry.HitTargets && IsZombie(unit));
    for (auto* covers : {&entry.Coverers, &entry.IgnoredCoverers, &entry.PassiveCoverers})
      covers->RemoveAll([&](int unitNo) { return unitNo == unit.UnitNo; });
    return true;
  });
}

// Other effects that do nothing show nothing.
bool ShowsAsBlocked(const ActiveEffect& effect, const BaseBattleUnit& unit) {
  using enum EnumBattleEffectActiveSkillEffect;
  auto kind = effect.Kind;
  bool raisesRank = kind == RANK_UP || kind == ATTRIBUTE_RANK_UP || kind == ATTRIBUTE_ATTACK_RANK_UP;
  return IsZombie(unit) || (raisesRank && unit.AnomalyState.CurrentAnomaly() == EnumBattleAnomaly::LACERATION);
}

}  // namespace

EFFECT_OUTCOME PlannedEffect::FindOutcome() const {
  if (!HitTargets.empty()) return EFFECT_OUTCOME::HIT;
  if (!ImmuneTargets.empty()) return EFFECT_OUTCOME::IMMUNE;
  return UnaffectedTargets.empty() ? EFFECT_OUTCOME::MISS : EFFECT_OUTCOME::INEFFECTIVE;
}

bool PlannedEffect::MovesCamera() const { return Effect->Kind != EnumBattleEffectActiveSkillEffect::ADD_SKILL_POWER; }

UnitList PlannedEffect::UnitsOf(EFFECT_OUTCOME type, const UnitList& among) const {
  const Targets& missed = type == EFFECT_OUTCOME::IMMUNE ? ImmuneTargets : UnaffectedTargets;
  const Targets& targets = type == EFFECT_OUTCOME::HIT ? HitTargets : missed;
  return UnitsWhere(among, [&](const BaseBattleUnit& unit) {
    return std::ranges::count(targets, unit.UnitNo, &PlannedHit::UnitNo) > 0;
  });
}

void PlannedEffect::CarryOut(BaseBattleUnit& attacker, const ActiveEffect& effect) const {
  const BattleUnits& units = attacker.battle->units;
  for (const PlannedHit& target : HitTargets) {
    BaseBattleUnit& unit = UnitOfTarget(units, target);
    ShowCue(cue::EffectBegun{&unit, &effect, IsStaggered ? cue::DelayOfHit(target.HitNo) : 0});
    ActiveEffectRules::ApplyAfterDamage(effect, unit, attacker, target.HitNo);
  }
  auto showBlocked = [&](auto& target) { ShowBlockedHit(UnitOfTarget(units, target), IsStaggered ? target.HitNo : 0); };
  for (const PlannedHit& target : ImmuneTargets) showBlocked(target);
  for (const PlannedHit& target : UnaffectedTargets)
    if (ShowsAsBlocked(effect, UnitOfTarget(units, target))) showBlocked(target);
}

void PresentationPlan::MakePlan(const BaseBattleUnit& actingUnit) {
  using Target = EnumBattleActiveSkillEffectTarget;
  const BattleActiveSkillBase& skill = *actingUnit.ChosenSkill;
  IsCameraPlaced = false;
  Outcome = EFFECT_OUTCOME::NONE;
  DamageCamera = DAMAGE_CAMERA::NONE;
  _count = 0;
  if (!skill.Effects) return;

  const SkillSideEffects& effects = *skill.Effects;
  DamageCamera = GetDamageCamera(actingUnit, effects.Target);
  for (const ActiveEffect& effect : effects.AfterDamage.Effects) {
    Target target = effects.TargetOf(effect);
    bool isRandom = target == Target::SKILL_TARGET ? IsRandomTarget(skill.Target) : IsRandomTarget(target);
    PlannedEffect& entry = AddEntry(effect);
    entry.DamageCamera = GetDamageCamera(actingUnit, target);
    GatherResults(entry, isRandom);
    SortIntoTargets(entry, isRandom);
    entry.Outcome = entry.FindOutcome();
  }
  Outcome = FindOutcome();
  DropMisses();
}

PlannedEffect& PresentationPlan::AddEntry(const ActiveEffect& effect) {
  if (_count == _entries.size()) _entries.emplace_back();
  PlannedEffect& entry = _entries[_count++];
  entry.Effect = &effect;
  entry.IsStaggered = false;
  for (auto* targets : {&entry.HitTargets, &entry.UnaffectedTargets, &entry.ImmuneTargets}) targets->clear();
  for (auto* covers : {&entry.Coverers, &entry.IgnoredCoverers, &entry.PassiveCoverers}) covers->Clear();
  return entry;
}

// Results are ordered by hit if the targets are random, otherwise by unit.
void PresentationPlan::GatherResults(PlannedEffect& entry, bool isRandom) {
  const ActiveEffect& effect = *entry.Effect;
  auto key = isRandom ? &GatheredResult::hitNo : &GatheredResult::unitNo;
  _gathered.clear();
  for (BaseBattleUnit* unit : _units.AllUnitList) {
    for (EffectResult& result : unit->EffectResults) {
      if (result.Effect != &effect) continue;
      if (!ActiveEffectRules::ReachesUnit(effect, *unit) && !unit->HasVanished()) {
        result.Outcome = EFFECT_OUTCOME::MISS;
        continue;
      }
      if (result.Outcome == EFFECT_OUTCOME::HIT && IsZombie(*unit) &&
          effect.Kind != EnumBattleEffectActiveSkillEffect::RUN_AWAY)
        result.Outcome = EFFECT_OUTCOME::INEFFECTIVE;
      NoteCovers(_units, entry, result);
      GatheredResult gathered{result.Outcome, unit->UnitNo, result.HitNo};
      _gathered.insert(std::ranges::upper_bound(_gathered, gathered.*key, {}, key), gathered);
    }
  }
}

// Hits are numbered across all units if the targets are random, otherwise for each unit.
void PresentationPlan::SortIntoTargets(PlannedEffect& entry, bool isRandom) const {
  int hitNo = 0, previousUnitNo = -1;
  for (const GatheredResult& gathered : _gathered) {
    if (!isRandom && gathered.unitNo != previousUnitNo) hitNo = 0;
    previousUnitNo = gathered.unitNo;
    if (hitNo > 0) entry.IsStaggered = true;
    if (gathered.outcome == EFFECT_OUTCOME::HIT) entry.HitTargets.push_back({gathered.unitNo, hitNo++});
    if (gathered.outcome == EFFECT_OUTCOME::IMMUNE) entry.ImmuneTargets.push_back({gathered.unitNo, hitNo++});
    if (gathered.outcome == EFFECT_OUTCOME::INEFFECTIVE) entry.UnaffectedTargets.push_back({gathered.unitNo, hitNo++});
  }
}

void PresentationPlan::DropFallenAndRisen(const BaseBattleUnit& actingUnit) {
  if (!actingUnit.ChosenSkill->Effects) {
    Outcome = EFFECT_OUTCOME::NONE;
    DamageCamera = DAMAGE_CAMERA::NONE;
    return;
  }
  if (_count == 0) return;
  for (PlannedEffect& entry : std::span(_entries).first(_count)) {
    for (auto* targets : {&entry.HitTargets, &entry.UnaffectedTargets, &entry.ImmuneTargets})
      DropFallenAndRisenTargets(_units, entry, *targets);
    entry.Outcome = entry.FindOutcome();
  }
  Outcome = FindOutcome();
  DropMisses();
}

EFFECT_OUTCOME PresentationPlan::FindOutcome() const {
  auto any = [&](EFFECT_OUTCOME type) { return std::ranges::count(Entries(), type, &PlannedEffect::Outcome) > 0; };
  if (_count == 0) return EFFECT_OUTCOME::NONE;
  if (any(EFFECT_OUTCOME::HIT)) return EFFECT_OUTCOME::HIT;
  if (any(EFFECT_OUTCOME::IMMUNE)) return EFFECT_OUTCOME::IMMUNE;
  return any(EFFECT_OUTCOME::MISS) ? EFFECT_OUTCOME::MISS : EFFECT_OUTCOME::INEFFECTIVE;
}

void PresentationPlan::DropMisses() {
  for (std::size_t i = _count; i-- > 0;)
    if (_entries[i].Outcome == EFFECT_OUTCOME::MISS) RemoveEntry(&_entries[i]);
}

const PlannedEffect* PresentationPlan::NextEntry(ActiveEffect::When type) const {
  for (const PlannedEffect& entry : Entries())
    if (entry.Effect->WhenShown() == type) return &entry;
  return nullptr;
}

void PresentationPlan::RemoveEntry(const PlannedEffect* entry) {
  if (!entry) return;
  auto removed = _entries.begin() + (entry - _entries.data());
  std::rotate(removed, removed + 1, _entries.begin() + static_cast<std::ptrdiff_t>(_count));
  --_count;
}

}  // namespace velden
