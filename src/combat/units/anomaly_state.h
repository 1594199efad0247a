// A unit's ailment; it has one at most. Effects only request a change; the conductor carries it out when it shows it.
#pragma once
#include <optional>
#include <span>

#include "combat/units/anomaly_tables.h"
#include "combat/units/results.h"
#include "combat/units/statuses.h"

namespace velden {

enum class AnomalyParamIndex { PARAM1, PARAM2, PARAM3, PARAM4, MAX };

class BattleUnitAnomalyState {
 public:
  using CAUSE = AnomalyChange::CAUSE;
  static constexpr int NoTurnsToShow = -1;

  BattleAnomalyEffect AnomalyEffect;
  OwnerLink Owner;
  int TurnsHeld = 0;  // how many of the unit's turns have ended since the ailment began
  int TurnsToBlast = 0;

  static AnomalyType GetAnomalyType(EnumBattleAnomaly anomaly);  // both return NONE if it is no ailment
  static EnumBattleAnomaly GetEnumBattleAnomaly(AnomalyType type);
  bool operator==(const BattleUnitAnomalyState&) const = default;

  EnumBattleAnomaly CurrentAnomaly() const { return AnomalyEffect.Anomaly; }
  AnomalyType GetCurrentAnomalyType() const { return GetAnomalyType(CurrentAnomaly()); }
  bool HasAnomaly() const {
    return CurrentAnomaly() != EnumBattleAnomaly::NONE && CurrentAnomaly() != EnumBattleAnomaly::MAX;
  }
  bool HasAnomalyButMarking() const { return HasAnomaly() && CurrentAnomaly() != EnumBattleAnomaly::MARKING; }
  bool IsDisabling() const {
    return CurrentAnomaly() == EnumBattleAnomaly::PARALYSIS || CurrentAnomaly() == EnumBattleAnomaly::SLEEP;
  }
  int TurnsLeftToShow() const;
  // Nothing unless `anomaly` is the current one.
  std::optional<std::uint32_t> GetAnomalyEffectParam(EnumBattleAnomaly anomaly, AnomalyParamIndex index) const;
  int EffectResourceId() const;

  // Each replaces the owner's pending AnomalyRequest.
  void RequestAnomaly(EnumBattleAnomaly anomaly, CAUSE cause);  // unless the unit refuses it
  void RequestRecoveryFrom(EnumBattleAnomaly anomaly, CAUSE cause);
  void RequestRecovery(CAUSE cause);
  bool IsImmuneTo(EnumBattleAnomaly anomaly) const;
  bool IsImmuneToAll() const;

  void Begin(EnumBattleAnomaly anomaly);
  void Remove();

  // In the order of a unit's turn.
  HINDRANCE DrawHindrance(bool isBeforeAction);  // before an action it draws whether the unit recovers
  HINDRANCE HindranceOfAnomaly() const;
  bool HoldsNextAction() const;  // unless it recovers in that draw
  void RequestDueRecovery();
  void RecordAnomalyDamage();
  void CountTurn();

  bool DrawWakeUp(std::string_view name);                    // whether a hit wakes the unit; `name` is for the log
  int AnomalyDamageShowingPop(std::string_view name) const;  // shows the passive that lessens it

  // Cuts in the damage of ailments; 10000 cancels it.
  void AddDamageCut(AnomalyType type, int cut);
  void ResetDamageCuts() { ResetSkillAmounts(_damageCuts); }
  int DamageCutOf(AnomalyType type) const;

  // What the unit's own skills and accessories add to its chance to inflict ailments.
  void AddAccessoryInflictChance(EnumBattleAnomaly anomaly, int amount) {
    _inflictChances.AddAccessoryAmount(GetAnomalyType(anomaly), amount);
  }
  void AddTempInflictChance(EnumBattleAnomaly anomaly, int amount) {
    _inflictChances.AddTempAmount(GetAnomalyType(anomaly), amount);
  }
  void AddInflictChance(EnumBattleAnomaly anomaly, int amount) {
    _inflictChances.AddSkillAmount(GetAnomalyType(anomaly), amount);
  }
  void SubtractInflictChance(EnumBattleAnomaly anomaly, int amount) { AddInflictChance(anomaly, -amount); }
  void ResetTempInflictChances() { _inflictChances.ResetTempAmount(); }
  void ResetInflictChances() { _inflictChances.ResetSkillAmount(); }
  float AddedInflictChance(EnumBattleAnomaly anomaly) const { return _inflictChances.RateFor(GetAnomalyType(anomaly)); }

  // The guard against ailments.
  void SetUpGuard(std::span<const String> resistanceIds);  // in the order of AllAnomalies
  void AddGuardRank(EnumBattleAnomaly anomaly, int ranks) { _guard.AddGuardRank(GetAnomalyType(anomaly), ranks); }
  void SubtractGuardRank(EnumBattleAnomaly anomaly, int ranks) { AddGuardRank(anomaly, -ranks); }
  void AddGuardGrowth(EnumBattleAnomaly anomaly, int ranks) { _guard.AddGrowth(GetAnomalyType(anomaly), ranks); }
  void SubtractGuardGrowth(EnumBattleAnomaly anomaly, int ranks) { AddGuardGrowth(anomaly, -ranks); }
  void ResetAddedGuard();
  float VulnerabilityTo(EnumBattleAnomaly anomaly) const { return _guard.VulnerabilityTo(GetAnomalyType(anomaly)); }
  int GuardPercent(EnumBattleAnomaly anomaly) const { return _guard.GuardPercent(GetAnomalyType(anomaly)); }

 private:
  friend UnitSnapshot;
  std::uint32_t RecoveryChance() const;
  bool DrawRecovery();
  void GrowGuard(EnumBattleAnomaly anomaly);
  void ChangeParamRates(int amount);  // the ones that frostbite or soaking lower
  void AddDamageRecord(std::string_view name);

  BattleInflictChances _inflictChances;
  BattleAnomalyGuard _guard;
  ByAnomaly<BattleSkillEffectAmount> _damageCuts;
};

}  // namespace velden
