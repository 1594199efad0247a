// The order in which the effects of an active skill are shown, and take hold: package by package, target by target.
#pragma once
#include <span>

#include "combat/core/action_cues.h"
#include "combat/skills/active_effect.h"
#include "combat/units/results.h"

namespace velden {

class BattleUnitController;

// One package of the plan.
struct PlannedPackage {
  using HIT_TYPE = PACKAGE_HIT_TYPE;
  using Targets = std::vector<HitTarget>;  // HitNo is the place among the hits that follow one another
  using UnitNumbers = FixedList<int, UnitNoCount>;

  const BattleActiveSkillEffectPackage* ActiveEffectPackage = nullptr;
  Targets HitUnitList, IneffectiveUnitList, InvalidUnitList;
  bool IsStaggered = false;
  HIT_TYPE HitType = HIT_TYPE::MISS;
  DAMAGE_CAMERA DamageCamera = DAMAGE_CAMERA::NONE;
  UnitNumbers CoverSkillUnitNoList, IgnoredCoverSkillUnitNoList;
  UnitNumbers PassiveCoverUnitNoList;  // those of both lists that are passive covers

  HIT_TYPE FindHitType() const;
  bool MovesCamera() const;
  UnitList UnitsOf(HIT_TYPE type, const UnitList& among) const;

  // Carries `package` out on the targets that were hit: its own, or one half of it.
  void CarryOut(BaseBattleUnit& attacker, const BattleActiveSkillEffectPackage& package) const;
};

// Formerly BattleActiveSkillPerformController.
class PresentationPlan {
 public:
  explicit PresentationPlan(const BattleUnitController& units) : _units(units) {}

  enum class PERFORM_TYPE { NONE, HIT, MISS, INEFFECTIVE, INVALID };

  PERFORM_TYPE PerformType = PERFORM_TYPE::NONE;
  DAMAGE_CAMERA DamageCamera = DAMAGE_CAMERA::NONE;  // of the effect as a whole
  bool IsCameraPlaced = false;

  void MakePlan(const BaseBattleUnit& actingUnit);  // from the packages' results on all units
  void DropLost(const BaseBattleUnit& actingUnit);  // who fell or rose since

  std::span<const PlannedPackage> Entries() const { return std::span(_entries).first(_count); }
  // Null where none is left. It lasts until the plan changes.
  const PlannedPackage* NextEntry(BattleActiveSkillEffectPackage::EVENT_TYPE type) const;
  void RemoveEntry(const PlannedPackage* entry);  // null removes nothing

 private:
  struct GatheredResult {
    EffectResult::RESULT_TYPE _hitType;
    int _unitNo, _count;
  };
  PlannedPackage& AddEntry(const BattleActiveSkillEffectPackage& package);
  void Gather(PlannedPackage& entry, bool isRandom);
  void Distribute(PlannedPackage& entry, bool isRandom) const;
  PERFORM_TYPE FindHitType() const;
  void DropMisses();

  const BattleUnitController& _units;
  std::vector<PlannedPackage> _entries;  // those past _count only keep their memory
  std::size_t _count = 0;
  std::vector<GatheredResult> _gathered;
};

}  // namespace velden
