// A unit's death, its quasi-ailments and stun, whether it can act, and what ends with its action, turn or wave.
#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

struct QuasiAnomaly {
  UNIT_STATUS status, served;
  HINDRANCE reason;
};

// If several hold a unit, the last one is named as the reason.
constexpr QuasiAnomaly QuasiAnomalies[] = {
    {UNIT_STATUS::ST_WINCE, UNIT_STATUS::ST_WINCE_SERVED, HINDRANCE::WINCE},
    {UNIT_STATUS::ST_CHARM, UNIT_STATUS::ST_CHARM_SERVED, HINDRANCE::CHARM},
    {UNIT_STATUS::ST_EXHAUSTION, UNIT_STATUS::ST_EXHAUSTION_SERVED, HINDRANCE::EXHAUSTION},
    {UNIT_STATUS::ST_STUN, UNIT_STATUS::ST_STUN_SERVED, HINDRANCE::STUN}};

}  // namespace

bool BaseBattleUnit::IsFalling() const {
  return Hp == 0 && !IsDead() && !HasVanished() && !SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE);
}

void BaseBattleUnit::Die() {
  UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  ResetState(BattleUnits::RevivalOf(*this) != Revival::TYPE::NONE);
  FormChange.reset();  // it falls in the form that it has
  battle->units.AddDeadUnit(*this);
}

void BaseBattleUnit::Vanish() {
  UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  RemoveCover();  // its next action, which would end the cover, never comes
  battle->units.AddDeadUnit(*this);
}

void BaseBattleUnit::ResetState(bool willRevive) {
  SpendPassiveCover();
  if (willRevive)
    PassiveSkillRules::SwitchOffAllButReviving(*this);
  else
    PassiveSkillRules::SwitchOffAll(*this);
  PassiveSkillRules::TakeBackEffectsOn(*this);
  SkillIndividualStatus.EndCovers(*this);
  PassiveRankChanges.clear();
  BlockedPassives.clear();
  ResetSkillStatuses();
  RemoveAllQuasiAnomalyStatus();
  ResetRankUps();
  ResetRankDowns();
  AttributeResistance.ResetSkillAmount();
  if (AnomalyState.HasAnomaly()) AnomalyState.Remove();
  AnomalyState.ResetAddedGuard();
  AnomalyState.ResetInflictChances();
  CombatRates.ResetSkillAmountAll();
  CombatRates.ResetTempAmountAll();
  ResetBaseParam();
  AnomalyRequest.reset();
  SideEffect.reset();
}

void BaseBattleUnit::ResetSkillStatuses() {
  SkillStatus.Init();
  SkillIndividualStatus.Init();
  SkillParams.EndGrantedValues();
  TurnResetParams.ResetParam();
}

void BaseBattleUnit::RequestStatus(UNIT_STATUS status, CHANGE_TYPE change) {
  StatusRequests.push_back({status, change});
}

bool BaseBattleUnit::HasStatusRequest(UNIT_STATUS status) const {
  return std::ranges::count(StatusRequests, status, &StatusChange::Status) > 0;
}

void BaseBattleUnit::EndStatus(UNIT_STATUS status) {
  for (const QuasiAnomaly& quasi : QuasiAnomalies)
    if (quasi.status == status) UnitStatus.RemoveStatusBit(quasi.status | quasi.served);
}

void BaseBattleUnit::ClearQuasiAnomalyBits() {
  for (const QuasiAnomaly& quasi : QuasiAnomalies) UnitStatus.RemoveStatusBit(quasi.status | quasi.served);
}

bool BaseBattleUnit::HasQuasiAnomaly() const {
  using enum UNIT_STATUS;
  return UnitStatus.HasAnyStatusBit(ST_WINCE | ST_CHARM | ST_EXHAUSTION | ST_STUN);
}

void BaseBattleUnit::RemoveAllQuasiAnomalyStatus() {
  ClearQuasiAnomalyBits();
  ShowCue(cue::QuasiAnomalyEffectEnded{this});
  StatusRequests.clear();
  ResetStun();
}

void BaseBattleUnit::EndQuasiAnomalies() {
  if (!HasQuasiAnomaly()) return;
  if (UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN)) ResetStun();
  WillBeStunned = false;
  IsStunned = false;
  ClearQuasiAnomalyBits();
  ShowCue(cue::QuasiAnomalyEffectEnded{this});
}

// A unit that already can't act gathers the value, but isn't stunned as well.
bool BaseBattleUnit::ReachesStun(std::uint32_t value) const {
  return !AnomalyState.IsDisabling() && !HasQuasiAnomaly() && value >= StunThreshold;
}

bool BaseBattleUnit::AddPendingStun(std::uint32_t value) {
  if (IsStunned) return false;
  PendingStun += value;
  if (!ReachesStun(CurrentStunValue + PendingStun)) return false;
  WillBeStunned = true;
  return true;
}

void BaseBattleUnit::TakePendingStun() {
  CurrentStunValue += std::exchange(PendingStun, 0);
  if (ReachesStun(CurrentStunValue)) IsStunned = true;
}

void BaseBattleUnit::ResetStun() {
  WillBeStunned = false;
  IsStunned = false;
  CurrentStunValue = 0;
  PendingStun = 0;
}

bool BaseBattleUnit::IsAbleToAct() const {
  return !IsDead() && !IsFalling() && !HasVanished() && !AnomalyState.IsDisabling() && !HasQuasiAnomaly();
}

void BaseBattleUnit::DrawHindrance(bool isBeforeAction) {
  Hindrance = HINDRANCE::NONE;
  if (IsAbleToAct()) return;
  HINDRANCE byAnomaly = AnomalyState.DrawHindrance(isBeforeAction);
  HINDRANCE byQuasiAnomaly = ServeQuasiAnomalies(isBeforeAction);  // counts also if an ailment holds the unit
  Hindrance = byAnomaly != HINDRANCE::NONE ? byAnomaly : byQuasiAnomaly;
}

// Each quasi-ailment costs one action: before that it is marked as served, and before the next one it ends.
HINDRANCE BaseBattleUnit::ServeQuasiAnomalies(bool isBeforeAction) {
  if (!isBeforeAction) return HindranceOfQuasiAnomaly();
  HINDRANCE reason = HINDRANCE::NONE;
  for (const QuasiAnomaly& quasi : QuasiAnomalies) {
    if (!UnitStatus.HasStatusBit(quasi.status)) continue;
    if (UnitStatus.HasStatusBit(quasi.served)) {
      RequestStatus(quasi.status, CHANGE_TYPE::ENDS);
      if (quasi.status == UNIT_STATUS::ST_STUN) ResetStun();
    } else {
      UnitStatus.SetStatusBit(quasi.served);
      reason = quasi.reason;
    }
  }
  return reason;
}

HINDRANCE BaseBattleUnit::HindranceOfQuasiAnomaly() const {
  HINDRANCE reason = HINDRANCE::NONE;
  for (const QuasiAnomaly& quasi : QuasiAnomalies)
    if (UnitStatus.HasStatusBit(quasi.status)) reason = quasi.reason;
  return reason;
}

bool BaseBattleUnit::LosesAction() const {
  if (AnomalyState.HoldsNextAction() || (UnitStatus.HasStatusBit(UNIT_STATUS::ACTING) && !IsUnhindered())) return true;
  return std::ranges::any_of(QuasiAnomalies, [this](const QuasiAnomaly& quasi) {
    return UnitStatus.HasStatusBit(quasi.status) && !UnitStatus.HasStatusBit(quasi.served);
  });
}

void BaseBattleUnit::BeginAction() {
  UnitStatus.SetStatusBit(UNIT_STATUS::ACTING);
  ParamRanks.CountDown();
  ResistanceRanks.CountDown();
  AttributeAttackRanks.CountDown();
  AnomalyState.RequestDueRecovery();
  SkillStatus.CountDown();
  SkillParams.CountDown();
  SealSkills();
  RemoveCover();
  SkillStatus.RecoverHpBeforeAction();
}

void BaseBattleUnit::EndAttack() { SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::POWER_CHARGE); }

void BaseBattleUnit::EndAction() {
  UnitStatus.RemoveStatusBit(UNIT_STATUS::ACTING);
  AnomalyState.CountTurn();
  ParamRanks.EndExpired();
  ResistanceRanks.EndExpired();
  AttributeAttackRanks.EndExpired();
  SkillStatus.EndExpired();
  SkillParams.EndExpired();
  Hits.clear();
  ChosenSkill = nullptr;
  ChoicesInAction = 0;
}

void BaseBattleUnit::DropLeftoverRetaliations() {
  if (CanCounter()) {
    RemoveCounter();
    BATTLE_WARN("{0}に未処理の反撃ステータスが残っています。", UnitName);
  }
  if (SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ENABLE_REFLECT)) {
    RemoveReflect();
    BATTLE_WARN("{0}に未処理の反射ステータスが残っています。", UnitName);
  }
}

void BaseBattleUnit::EndTurn() { TurnResetParams.ResetParam(); }

void BaseBattleUnit::EndWave() { ResetSkillStatuses(); }

void BaseBattleUnit::EnterNextWave() {
  ActionsInWave = 0;
  ResetState(/*willRevive=*/false);
}

void BaseBattleUnit::DrawWakeUp() {
  if (AnomalyState.CurrentAnomaly() != EnumBattleAnomaly::SLEEP) return;
  for (const ReceivedHit& hit : ReceivedHits)
    if (hit.isDamageSkillHit()) AnomalyState.DrawWakeUp("ねむり");
}

}  // namespace velden
