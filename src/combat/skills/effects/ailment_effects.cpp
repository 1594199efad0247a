// Effects that give and cure ailments and quasi-ailments, and that change the chances and the damage of ailments.
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

constexpr auto BySkill = AnomalyChange::SET_TYPE::SKILL;

void MakeWayForAilment(EnumBattleAnomaly type, BaseBattleUnit& unit) {
  if (type == EnumBattleAnomaly::SLEEP || type == EnumBattleAnomaly::PARALYSIS) unit.GiveWayToAnomaly();
}

bool IsNewAilment(EnumBattleAnomaly type, const BaseBattleUnit& unit) {
  if (unit.AnomalyState.CurrentAnomaly() != type) return true;
  BATTLE_TRACE("同じ状態異常が付与されているので上書きをしない。");
  return false;
}

}  // namespace

void BattleSkillEffectProcess::Wince_Grant(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasWinceRequest()) unit.RequestWince(true);
}

void BattleSkillEffectProcess::Charm_Grant(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasCharmRequest()) unit.RequestCharm(true);
}

void BattleSkillEffectProcess::Exhaustion_Grant(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasExhaustionRequest()) unit.RequestExhaustion(true);
}

void BattleSkillEffectProcess::Add_Stun_Value(std::uint32_t value, Unit& unit) {
  TraceGrant(unit);
  unit.StunCanNotRemove = true;
  if (!unit.HasStunRequest() && unit.AddPendingStun(value)) unit.RequestStun(true);
}

void BattleSkillEffectProcess::Anomaly_Grant(EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  MakeWayForAilment(type, unit);
  unit.AnomalyState.RequestAnomaly(type, BySkill);
}

void BattleSkillEffectProcess::All_Anomaly_Recover(Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.RequestRecovery(BySkill);
}

void BattleSkillEffectProcess::Anomaly_Recover(EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.RequestRecoveryFrom(type, BySkill);
}

void BattleSkillEffectProcess::Counter_Anomaly_Grant(EnumBattleAnomaly type, const Unit& unit) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    MakeWayForAilment(type, *attacker);
    if (attacker->AnomalyState.CurrentAnomaly() != type) attacker->AnomalyState.RequestAnomaly(type, BySkill);
  }
}

bool BattleSkillEffectProcess::CanWince(const Unit& unit) {
  return !unit.SkillStatus.CheckActive(SKILL_STATUS::WINCE_INVALID);
}

bool BattleSkillEffectProcess::CanBeCharmed(const Unit& unit) {
  return !unit.SkillStatus.CheckActive(SKILL_STATUS::CHARM_INVALID);
}

bool BattleSkillEffectProcess::IsFreeToWince(const Unit& unit) {
  return !IsRockPart(unit) && !unit.AnomalyState.IsDisabling() && !unit.HasQuasiAnomaly();
}

bool BattleSkillEffectProcess::IsFreeToBeStunned(const Unit& unit) {
  return !IsRockPart(unit) && !unit.UnitStatus.CheckStatusBit(UNIT_STATUS::ST_STUN);
}

bool BattleSkillEffectProcess::CanGetAnomaly(EnumBattleAnomaly type, const Unit& unit) {
  if (unit.AnomalyState.IsImmuneToAll()) return false;
  return !IsEnumMember(type) || !unit.AnomalyState.IsImmuneTo(type);
}

bool BattleSkillEffectProcess::LacksAnomaly(EnumBattleAnomaly type, const Unit& unit) {
  return !IsEnumMember(type) || IsNewAilment(type, unit);
}

bool BattleSkillEffectProcess::HasAnomalyToCure(const Unit& unit) {
  return IsStandingUnit(unit) && unit.AnomalyState.HasAnomaly();
}

bool BattleSkillEffectProcess::HasThisAnomalyToCure(EnumBattleAnomaly type, const Unit& unit) {
  return IsStandingUnit(unit) && (!IsEnumMember(type) || unit.AnomalyState.CurrentAnomaly() == type);
}

bool BattleSkillEffectProcess::HasAttackerToAfflict(EnumBattleAnomaly type, const Unit& unit) {
  if (!IsEnumMember(type)) return false;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    const Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    if (!IsNewAilment(type, *attacker)) return false;
    if (IsAttackingNow(*attacker)) return true;
  }
  return false;
}

bool BattleSkillEffectProcess::CanAfflictAttacker(EnumBattleAnomaly type, const Unit& unit) {
  using Reason = BlockedPassive::INVALID_TYPE;
  if (!IsEnumMember(type)) return false;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    bool isImmune = attacker->AnomalyState.IsImmuneTo(type);
    if (isImmune || attacker->SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ZOMBIE)) {
      attacker->GuardRecords.push_back({isImmune ? Reason::ANOMALY_GUARD : Reason::NONE});
      return false;
    }
    if (IsAttackingNow(*attacker)) return true;
  }
  return false;
}

void BattleSkillEffectProcess::All_Anomaly_Guard_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddAnomalyGuardRank(type, amount);
}

void BattleSkillEffectProcess::Remove_All_Anomaly_Guard_Up(int amount, Unit& unit) {
  TraceRemoval(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.SubAnomalyGuardRank(type, amount);
}

void BattleSkillEffectProcess::Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddAnomalyGuardRank(type, amount);
}

void BattleSkillEffectProcess::Remove_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.SubAnomalyGuardRank(type, amount);
}

void BattleSkillEffectProcess::Receive_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddGuardGrowth(type, amount);
}

void BattleSkillEffectProcess::Remove_Receive_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.SubGuardGrowth(type, amount);
}

void BattleSkillEffectProcess::Temp_All_Anomaly_Grant_Rate_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddTempGrantRate(type, amount);
}

void BattleSkillEffectProcess::Temp_Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.AddTempGrantRate(type, amount);
}

void BattleSkillEffectProcess::All_Anomaly_Grant_Rate_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddGrantRate(type, amount);
}

void BattleSkillEffectProcess::Remove_All_Anomaly_Grant_Rate_Up(int amount, Unit& unit) {
  TraceRemoval(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.SubGrantRate(type, amount);
}

void BattleSkillEffectProcess::Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.AddGrantRate(type, amount);
}

void BattleSkillEffectProcess::Remove_Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  unit.AnomalyState.SubGrantRate(type, amount);
}

void BattleSkillEffectProcess::Anomaly_Slip_DamageMiti(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddDamageCut(BattleUnitAnomalyState::GetAnomalyType(type), amount);
}

void BattleSkillEffectProcess::Remove_Anomaly_Slip_DamageMiti(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddDamageCut(BattleUnitAnomalyState::GetAnomalyType(type), -amount);
}

}  // namespace velden
