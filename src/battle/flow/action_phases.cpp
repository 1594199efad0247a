// TODO: the phases from the attack to the end of an action. Until then a skill costs its SP and does its damage or its
// heal, and nothing else: no effects, ailments, passives, reactions or cues.
#include "battle/flow/battle_controller.h"
#include "battle/skills/active_skill.h"
#include "battle/skills/damage_calc.h"
#include "battle/units/battle_unit_controller.h"

namespace velden {

void BattleController::PhaseAttackActionPre() {
  _attackUnit = _actionUnit;
  RequestPhase(BATTLE_PHASE::DAMAGE_CALC);
}

void BattleController::PhaseDamageCalc() {
  BaseBattleUnit& unit = *_attackUnit;
  if (unit.IsPlayerOrFriend()) unit.SkillPointSub(unit.SelectActiveSkill->GetBattleConsumeSp(&unit));
  Units().UpdateActionUnitTargetUnitNoList(unit, *unit.SelectActiveSkill);
  for (const BattleTargetUnitInfo& hit : unit.TargetUnitNoList)
    BattleCommon::DamageCalc->UnitDamageCalc(unit, hit, /*isActiveSkillGrant=*/false, /*isSkillTargetDevide=*/false);
  RequestPhase(BATTLE_PHASE::DAMAGE_ACTION);
}

void BattleController::PhaseDamageAction() {
  for (BaseBattleUnit* target : _attackUnit->TargetUnitList) {
    for (const BattleUnitAttackResultInfo& hit : target->ActiveSkillHitInfoList) {
      if (hit.recover > 0 && !target->IsDead()) target->SetHpRecover(hit.recover);
      if (hit.isDamage()) target->SetHpDamage(hit.damage);
    }
    target->ActiveSkillHitInfoList.clear();
    if (!target->IsCanDie()) continue;
    target->SetDeadStatus();
    Units().ActionOrderListClear(*_actionUnit, target->UnitNo);
  }
  _attackUnit->AttackActionEndEvent();
  RequestEndOr(BATTLE_PHASE::ANOMALY_DAMAGE);
}

void BattleController::PhaseAnomalyDamage() { RequestEndOr(BATTLE_PHASE::ACTION_END); }

bool BattleController::SubPhaseSkillDamage(bool, const UnitList& targetUnitList, bool) {
  for (BaseBattleUnit* unit : targetUnitList) {
    for (const auto& record : unit->SkillEffectDamageResultInfoList)
      if (record.Type == BattleUnitSkillEffectDamageResultInfo::TYPE::RECOVER_SP)
        unit->SkillPointAdd(record.Value, record.IsLimitBreak);
    unit->SkillEffectDamageResultInfoList.clear();
  }
  return true;
}

void BattleController::PhaseTagCutin() {}
void BattleController::PhaseTimeLineUpdate() {}
void BattleController::PhaseAttackActionEnd() {}
void BattleController::PhaseAnomalyActive() {}
void BattleController::PhaseSkillEffect() {}
void BattleController::PhaseDamageAfter() {}
void BattleController::PhaseAddReflectAttack() {}
void BattleController::PhaseAddCounterAttack() {}
bool BattleController::CheckPhaseEndEnable() const { return !IsBusy(Lane::SHOT, Lane::MESSAGE, Lane::GAUGE); }
bool BattleController::SubPassiveSkillPhase() { return true; }
bool BattleController::SubPassiveSkillPhase_Sub(const UnitList&, bool) { return true; }
bool BattleController::SubPhaseSkillDamagePreSetCamera(bool) { return true; }
bool BattleController::SubPhaseInfoDeadUnit() { return true; }
bool BattleController::SubPhaseRemoveAnomaly(BaseBattleUnit&) { return true; }
bool BattleController::SubPhaseRemoveExhaustion() { return true; }
bool BattleController::SubPhaseRemoveZombie() { return true; }
void BattleController::PassiveSkillEffectExecutionBeforeDamage(BaseBattleUnit&, BaseBattleUnit&, bool, bool) {}

}  // namespace velden
