// Effects that give and cure ailments and quasi-ailments, and that change the chances and the damage of ailments.
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

constexpr auto BySkill = AnomalyChange::CAUSE::SKILL;

void MakeWayForAnomaly(EnumBattleAnomaly type, BaseBattleUnit& unit) {
  if (type == EnumBattleAnomaly::SLEEP || type == EnumBattleAnomaly::PARALYSIS) unit.EndQuasiAnomalies();
}

bool IsNewAnomaly(EnumBattleAnomaly type, const BaseBattleUnit& unit) {
  if (unit.AnomalyState.CurrentAnomaly() != type) return true;
  BATTLE_TRACE("同じ状態異常が付与されているので上書きをしない。");
  return false;
}

}  // namespace

void SkillEffects::InflictWince(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasWinceRequest()) unit.RequestWince();
}

void SkillEffects::InflictCharm(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasCharmRequest()) unit.RequestCharm();
}

void SkillEffects::InflictExhaustion(Unit& unit) {
  TraceGrant(unit);
  if (!unit.HasExhaustionRequest()) unit.RequestExhaustion();
}

void SkillEffects::AddStun(std::uint32_t value, Unit& unit) {
  TraceGrant(unit);
  unit.StunOutlastsClearing = true;
  if (!unit.HasStunRequest() && unit.AddPendingStun(value)) unit.RequestStun();
}

void SkillEffects::InflictAnomaly(EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  MakeWayForAnomaly(type, unit);
  unit.AnomalyState.RequestAnomaly(type, BySkill);
}

void SkillEffects::CureAnomaly(Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.RequestRecovery(BySkill);
}

void SkillEffects::CureThisAnomaly(EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.RequestRecoveryFrom(type, BySkill);
}

void SkillEffects::InflictAnomalyOnAttackers(EnumBattleAnomaly type, const Unit& unit) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    MakeWayForAnomaly(type, *attacker);
    if (attacker->AnomalyState.CurrentAnomaly() != type) attacker->AnomalyState.RequestAnomaly(type, BySkill);
  }
}

bool SkillEffects::CanWince(const Unit& unit) { return !unit.SkillStatus.IsActive(SKILL_STATUS::WINCE_INVALID); }

bool SkillEffects::CanBeCharmed(const Unit& unit) { return !unit.SkillStatus.IsActive(SKILL_STATUS::CHARM_INVALID); }

bool SkillEffects::IsFreeToWince(const Unit& unit) {
  return !IsRockPart(unit) && !unit.AnomalyState.IsDisabling() && !unit.HasQuasiAnomaly();
}

bool SkillEffects::IsFreeToBeStunned(const Unit& unit) {
  return !IsRockPart(unit) && !unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN);
}

bool SkillEffects::CanGetAnomaly(EnumBattleAnomaly type, const Unit& unit) {
  if (unit.AnomalyState.IsImmuneToAll()) return false;
  return !IsEnumMember(type) || !unit.AnomalyState.IsImmuneTo(type);
}

bool SkillEffects::LacksAnomaly(EnumBattleAnomaly type, const Unit& unit) {
  return !IsEnumMember(type) || IsNewAnomaly(type, unit);
}

bool SkillEffects::HasAnomalyToCure(const Unit& unit) { return IsStandingUnit(unit) && unit.AnomalyState.HasAnomaly(); }

bool SkillEffects::HasThisAnomalyToCure(EnumBattleAnomaly type, const Unit& unit) {
  return IsStandingUnit(unit) && (!IsEnumMember(type) || unit.AnomalyState.CurrentAnomaly() == type);
}

bool SkillEffects::HasAttackerToAfflict(EnumBattleAnomaly type, const Unit& unit) {
  if (!IsEnumMember(type)) return false;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    const Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    if (!IsNewAnomaly(type, *attacker)) return false;
    if (IsAttackingNow(*attacker)) return true;
  }
  return false;
}

bool SkillEffects::CanAfflictAttacker(EnumBattleAnomaly type, const Unit& unit) {
  using Reason = BlockedPassive::REASON;
  if (!IsEnumMember(type)) return false;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    Unit* attacker = AttackerOfHit(unit, hit);
    if (!attacker) continue;
    bool isImmune = attacker->AnomalyState.IsImmuneTo(type);
    if (isImmune || attacker->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) {
      attacker->BlockedPassives.push_back({isImmune ? Reason::ANOMALY_GUARD : Reason::NONE});
      return false;
    }
    if (IsAttackingNow(*attacker)) return true;
  }
  return false;
}

void SkillEffects::RaiseAllAnomalyGuards(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddGuardRank(type, amount);
}

void SkillEffects::UndoRaiseAllAnomalyGuards(int amount, Unit& unit) {
  TraceRemoval(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.SubtractGuardRank(type, amount);
}

void SkillEffects::RaiseAnomalyGuard(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddGuardRank(type, amount);
}

void SkillEffects::UndoRaiseAnomalyGuard(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.SubtractGuardRank(type, amount);
}

void SkillEffects::GrantGuardGrowth(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddGuardGrowth(type, amount);
}

void SkillEffects::RemoveGuardGrowth(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.SubtractGuardGrowth(type, amount);
}

void SkillEffects::RaiseAllAnomalyChancesOnce(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddTempInflictChance(type, amount);
}

void SkillEffects::RaiseAnomalyChanceOnce(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.AddTempInflictChance(type, amount);
}

void SkillEffects::RaiseAllAnomalyChances(int amount, Unit& unit) {
  TraceGrant(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.AddInflictChance(type, amount);
}

void SkillEffects::UndoRaiseAllAnomalyChances(int amount, Unit& unit) {
  TraceRemoval(unit);
  for (EnumBattleAnomaly type : AllAnomalies) unit.AnomalyState.SubtractInflictChance(type, amount);
}

void SkillEffects::RaiseAnomalyChance(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  unit.AnomalyState.AddInflictChance(type, amount);
}

void SkillEffects::UndoRaiseAnomalyChance(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  unit.AnomalyState.SubtractInflictChance(type, amount);
}

void SkillEffects::CutAnomalyDamage(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddDamageCut(BattleUnitAnomalyState::GetAnomalyType(type), amount);
}

void SkillEffects::UndoCutAnomalyDamage(int amount, EnumBattleAnomaly type, Unit& unit) {
  TraceRemoval(unit);
  if (IsEnumMember(type)) unit.AnomalyState.AddDamageCut(BattleUnitAnomalyState::GetAnomalyType(type), -amount);
}

}  // namespace velden
