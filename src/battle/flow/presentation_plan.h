// The order in which an active skill's effects are shown and applied: one by one, target by target.
#pragma once
#include <span>

#include "combat/core/action_cues.h"
#include "combat/skills/active_effect.h"
#include "combat/units/results.h"

namespace velden {

class BattleUnits;

// One effect of the plan.
struct PlannedEffect {
  using Targets = std::vector<PlannedHit>;  // HitNo counts the hits that follow one another, from 0
  using UnitNumbers = FixedList<int, UnitNoCount>;

  const ActiveEffect* Effect = nullptr;
  Targets HitTargets, UnaffectedTargets, ImmuneTargets;
  bool IsStaggered = false;  // it has several hits on one unit or, with random targets, in all
  EFFECT_OUTCOME Outcome = EFFECT_OUTCOME::MISS;
  DAMAGE_CAMERA DamageCamera = DAMAGE_CAMERA::NONE;
  UnitNumbers Coverers, IgnoredCoverers;
  UnitNumbers PassiveCoverers;  // those in either list who cover by a passive skill

  EFFECT_OUTCOME FindOutcome() const;
  bool MovesCamera() const;
  UnitList UnitsOf(EFFECT_OUTCOME type, const UnitList& among) const;

  // Applies `effect`, which is this entry's or one half of it, to the targets that were hit.
  void CarryOut(BaseBattleUnit& attacker, const ActiveEffect& effect) const;
};

class PresentationPlan {
 public:
  explicit PresentationPlan(const BattleUnits& units) : _units(units) {}

  EFFECT_OUTCOME Outcome = EFFECT_OUTCOME::NONE;
  DAMAGE_CAMERA DamageCamera = DAMAGE_CAMERA::NONE;  // of all effects together
  bool IsCameraPlaced = false;

  void MakePlan(const BaseBattleUnit& actingUnit);            // from the effects' results on all units
  void DropFallenAndRisen(const BaseBattleUnit& actingUnit);  // since MakePlan

  std::span<const PlannedEffect> Entries() const { return std::span(_entries).first(_count); }
  // Null if none is left. Valid until the plan changes.
  const PlannedEffect* NextEntry(ActiveEffect::When type) const;
  void RemoveEntry(const PlannedEffect* entry);  // null removes nothing

 private:
  struct GatheredResult {
    EFFECT_OUTCOME outcome;
    int unitNo, hitNo;
  };
  PlannedEffect& AddEntry(const ActiveEffect& effect);
  void GatherResults(PlannedEffect& entry, bool isRandom);
  void SortIntoTargets(PlannedEffect& entry, bool isRandom) const;
  EFFECT_OUTCOME FindOutcome() const;
  void DropMisses();

  const BattleUnits& _units;
  std::vector<PlannedEffect> _entries;  // from _count on they are unused, and only keep their memory
  std::size_t _count = 0;
  std::vector<GatheredResult> _gathered;
};

}  // namespace velden
