// A unit's ailment, of which it has one at most. Effects only request a change; the conductor carries it out when it
// shows it.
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
  using SET_TYPE = BattleUnitAnomalyResultInfo::SET_TYPE;
  static constexpr int INVALID_TURN = -1;

  BattleAnomalyEffect AnomalyEffect;
  OwnerLink Owner;
  int Turn = 0;       // the unit's turns that have ended since it took hold
  int BlastTurn = 0;  // left before the blast

  static AnomalyType GetAnomalyType(EnumBattleAnomaly anomaly);  // both give NONE for what is no ailment
  static EnumBattleAnomaly GetEnumBattleAnomaly(AnomalyType type);
  static bool CheckSafeAnomalyType(AnomalyType type);
  bool operator==(const BattleUnitAnomalyState&) const = default;

  EnumBattleAnomaly CurrentAnomaly() const { return AnomalyEffect.Anomaly; }
  AnomalyType GetCurrentAnomalyType() const { return GetAnomalyType(CurrentAnomaly()); }
  bool IsAnomaly() const {
    return CurrentAnomaly() != EnumBattleAnomaly::NONE && CurrentAnomaly() != EnumBattleAnomaly::MAX;
  }
  bool IsAnomalyOtherMarking() const { return IsAnomaly() && CurrentAnomaly() != EnumBattleAnomaly::MARKING; }
  bool IsDisabling() const {
    return CurrentAnomaly() == EnumBattleAnomaly::PARALYSIS || CurrentAnomaly() == EnumBattleAnomaly::SLEEP;
  }
  int GetDispCurrentAnomalyRemainingTurn() const;
  // Nothing unless `anomaly` is the current one.
  std::optional<std::uint32_t> GetAnomalyEffectParam(EnumBattleAnomaly anomaly, AnomalyParamIndex index) const;
  int GetResourceId() const;

  // Each replaces the owner's pending AnomalyResultInfo.
  void SetAnomalyRequest(EnumBattleAnomaly anomaly, SET_TYPE setType);  // unless the unit refuses it
  void RemoveAnomalyRequest(EnumBattleAnomaly anomaly, SET_TYPE setType);
  void RemoveCurrentAnomalyRequest(SET_TYPE setType);
  bool CheckAnomalyInvalid(EnumBattleAnomaly anomaly) const;
  bool CheckAnomalyInvalidAll() const;

  void Execution(EnumBattleAnomaly anomaly);
  void Remove();

  // In the order of a unit's turn.
  NOT_ACTION_TYPE DrawHindrance(bool isCheckActionTurn);  // with true it draws for the release
  NOT_ACTION_TYPE GetNotActionType() const;
  bool HoldsNextAction() const;  // unless that draw releases it
  void TurnRemoveRequest();
  void RecordAnomalyDamage();
  void TurnUpdate();

  bool DrawWakeUp(std::string_view name);                   // draws whether a hit wakes the unit; `name` is for the log
  int GetCalcedAnomalyDamage(std::string_view name) const;  // shows the passive that lessens it

  // What lessens an ailment's damage: 10000 cancels it.
  void SetAnomalyMagni(AnomalyType type, int magni);  // adds
  void ResetAnomalyMagni() { ResetSkillAmounts(_anomalyMagni); }
  int GetAnomalyMagni(AnomalyType type) const;

  // The chance to inflict ailments.
  void AddAccessoryAnomalyCorrectGrant(EnumBattleAnomaly anomaly, int amount) {
    _anomalyCorrectGrant.AddAccessoryAmount(GetAnomalyType(anomaly), amount);
  }
  void AddTempAnomalyCorrectGrant(EnumBattleAnomaly anomaly, int amount) {
    _anomalyCorrectGrant.AddTempAmount(GetAnomalyType(anomaly), amount);
  }
  void AddAnomalyCorrectGrant(EnumBattleAnomaly anomaly, int amount) {
    _anomalyCorrectGrant.AddSkillAmount(GetAnomalyType(anomaly), amount);
  }
  void SubAnomalyCorrectGrant(EnumBattleAnomaly anomaly, int amount) { AddAnomalyCorrectGrant(anomaly, -amount); }
  void ResetTempAnomalyCorrectGrant() { _anomalyCorrectGrant.ResetTempAmount(); }
  void ResetAddCorrectGrant() { _anomalyCorrectGrant.ResetSkillAmount(); }
  float GetAnomalyCorrectGrant(EnumBattleAnomaly anomaly) const {
    return _anomalyCorrectGrant.GetAnomalyCorrectRate(GetAnomalyType(anomaly));
  }

  // The guard against them.
  void SetupAnomalyCorrectGuard(std::span<const String> anomalyId);  // rows in the order of AllAnomalies
  void AddAnomalyGuardRank(EnumBattleAnomaly anomaly, int addRank) {
    _anomalyCorrectGuard.AddAnomalyGuardRank(GetAnomalyType(anomaly), addRank);
  }
  void SubAnomalyGuardRank(EnumBattleAnomaly anomaly, int subRank) { AddAnomalyGuardRank(anomaly, -subRank); }
  void AddActiveAnomalyAddGuardArray(EnumBattleAnomaly anomaly, int addRank) {
    _anomalyCorrectGuard.AddActiveAnomalyPassiveAddGuardArray(GetAnomalyType(anomaly), addRank);
  }
  void SubAddActiveAnomalyAddGuardArray(EnumBattleAnomaly anomaly, int subRank) {
    AddActiveAnomalyAddGuardArray(anomaly, -subRank);
  }
  void ResetAddGuardRank();
  float GetAnomalyGuardRate(EnumBattleAnomaly anomaly) const {
    return _anomalyCorrectGuard.GetAnomalyGuardRate(GetAnomalyType(anomaly));
  }
  int GetAnomalyGuardDispValue(EnumBattleAnomaly anomaly) const {
    return _anomalyCorrectGuard.GetAnomalyGuardDispValue(GetAnomalyType(anomaly));
  }

 private:
  friend UnitSnapshot;
  std::uint32_t RecoveryChance() const;
  bool DrawRecovery();
  void GrowGuard(EnumBattleAnomaly anomaly);
  void ChangeParamRates(int amount);  // those that frostbite or soaking lower
  void AddDamageRecord(std::string_view name);

  BattleAnomalyGrant _anomalyCorrectGrant;
  BattleAnomalyGuard _anomalyCorrectGuard;
  ByAnomaly<BattleSkillEffectAmount> _anomalyMagni;
};

}  // namespace velden
