// The start and the end of a turn, and the way from one unit's action to the next.
#include "battle/flow/battle_controller.h"
#include "combat/rules/block_controller.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/rules/turn_controller.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_process.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {

void BattleController::SwitchPassiveSkills() {
  BattlePassiveSkillEffectProcess::CheckOnPassiveSkillAllUnit();
  BattlePassiveSkillEffectProcess::CheckOffPassiveSkillAllUnit();
}

void BattleController::GrantPassiveSkills(EnumBattleTiming timing) {
  SwitchPassiveSkills();
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantAllUnit(timing);
}

cue::TurnNumbers BattleController::GetTurnNumbers() const {
  const BattleBlockController& blocks = *BattleCommon::BlockController;
  return {blocks.NormalBlockNo, blocks.MaxNormalBlockNo, BattleCommon::TurnController->Turn, blocks.BlockType()};
}

BATTLE_PHASE BattleController::GetNextTurnPhase() const {
  if (BattleCommon::JudgeController->GetIsTurnOver()) return BATTLE_PHASE::TURN_OVER;
  return _isRaid ? BATTLE_PHASE::RAID_TURN_START : BATTLE_PHASE::TURN_START;
}

void BattleController::SetSceneTurnStart() {
  ShowCue(cue::Shot{_isRaid ? SCENE_TYPE::RAID_TURN_START_LOOKAT_ENEMY : SCENE_TYPE::TURN_START});
}

void BattleController::BeginTurn() {
  SetSceneTurnStart();
  if (!_isInterruptionOneTime) {
    GrantPassiveSkills(EnumBattleTiming::TURN_START);
    Units().UpdateSkillCoolTimeTurn();
  }
  _passivePerformController->SetupPerformData();
}

// Brings in the gauges, and carries out the queued passives of their sides.
void BattleController::SetupUnitInformationUI(bool isEnemyOnly) {
  UnitList units = isEnemyOnly ? UnitList(Units().EnemyList) : Units().AllUnitList;
  ShowCue(cue::TurnGauges{units});
  for (BaseBattleUnit* unit : units) unit->SpecialEffect.PopList.clear();
  while (auto passive = _passivePerformController->GetNextPerformInfoDefault(_actionUnit, isEnemyOnly)) {
    passive->ExecutionPassiveSkill();
    if (BattleCommon::View && passive->CheckExecutionPopEnable())
      ShowCue(cue::PassivePop{passive->Owner, passive->ResultInfo.PassiveSkill, cue::PassivePop::When::TURN_START});
  }
}

void BattleController::BeginActionOrder() {
  Units().UpdateActionOrderList();
  if (_isInterruptionOneTime) {
    InterruptionDataTurnLoad();
    // A battle that was stored with its ending finds somebody who fell last.
    for (BaseBattleUnit* unit : Units().AllUnitList)
      if (unit->IsDead() || unit->IsVanish()) Units().UpdateLastDeadUnit(*unit);
  }
  ShowCue(cue::ActionOrder{GetTurnNumbers()});
}

void BattleController::RecoverTurnStartSp() {
  if (_isInterruptionOneTime) return;
  Units().TurnStartSpRecover();
  InterruptionDataTurnUpdate(TURN_TIMING_ID::TURN_START);
}

void BattleController::PhaseTurnStart() {
  switch (PhaseRno) {
    case 0:
      BeginTurn();
      if (!_isInterruptionOneTime) Missions().ResetAttackCriticalNumArray();
      break;
    case 1:
      if (IsBusy(Lane::SHOT)) return;
      ShowCue(cue::TurnCall{GetTurnNumbers()});
      break;
    case 2:
      if (IsBusy(Lane::BANNER)) return;
      Units().UpdateActionOrderList();  // the passives follow this order, and may change it
      SetupUnitInformationUI(/*isEnemyOnly=*/false);
      BeginActionOrder();
      break;
    case 3:
      if (!SubPassiveSkillPhase_Sub(Units().AllUnitList, /*isTurnStart=*/true)) return;
      break;
    case 4:
      if (IsBusy(Lane::GAUGE, Lane::TURN_POP)) return;
      if (!_isInterruptionOneTime) Show(cue::Moment::TURN_POPS_END);
      RecoverTurnStartSp();
      break;
    case 5:
      if (!SubPhaseSkillDamage(/*isPassive=*/false, Units().AllUnitList, /*isTurnStart=*/true)) return;
      break;
    case 6:
      if (IsBusy(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER)) return;
      Show(cue::Moment::GAUGES_END);
      break;
    case 7:
      if (!SubPassiveSkillPhase()) return;
      RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
  }
  ++PhaseRno;
}

void BattleController::PhaseTurnOver() {
  switch (PhaseRno) {
    case 0:
      SetSceneTurnStart();
      break;
    case 1:
      if (IsBusy(Lane::SHOT)) return;
      ShowCue(cue::TurnCall{.numbers = GetTurnNumbers(), .isTurnOver = true});
      break;
    case 2:
      if (IsBusy(Lane::BANNER)) return;
      Show(cue::Moment::TURN_OVER);
      break;
    case 3:
      if (IsBusy(Lane::BANNER)) return;
      RequestPhase(_isRaid ? BATTLE_PHASE::RAID_TURN_OVER : BATTLE_PHASE::FAIL_TURN_OVER);
  }
  ++PhaseRno;
}

void BattleController::PhaseActionEnd() {
  if (PhaseRno == 0) {
    SwitchPassiveSkills();
    BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantOneUnit(*_actionUnit, EnumBattleTiming::AFTER_UNIT_ACTION);
    BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantAllUnit(EnumBattleTiming::AFTER_ALL_UNIT_ACTION);
    _passivePerformController->SetupPerformData();
    BattleMemoryStoneEffectProcess::MemoryStoneRemove(*BattleCommon::MemoryStoneEffectPlayer);
    Units().PassiveCoverAllUnitRemove();
    ++PhaseRno;
  }
  if (SubPassiveSkillPhase()) RequestPhase(BATTLE_PHASE::NEXT_UNIT_CHECK);
}

void BattleController::PhaseNextUnitCheck() {
  _actionUnit->ActionEndEvent();
  Show(cue::Moment::ACTION_ENDS);
  if (RequestEnd()) return;
  Units().InitDeadUnitList();
  if (CheckWaveClear()) {
    RequestPhase(BATTLE_PHASE::WAVE_END);
    return;
  }
  Show(cue::Moment::NEXT_UNIT);
  Units().UpdateActionUnit();
  Units().NextUnitCheckAllUnit();
  RequestPhase(Units().IsEndActionOrder() ? BATTLE_PHASE::TURN_END_PRE : BATTLE_PHASE::BEFORE_ACTION);
}

void BattleController::PhaseTurnEndPre() {
  switch (PhaseRno) {
    case 0:
      if (!SubPhaseRemoveExhaustion()) return;
      break;
    case 1:
      if (!SubPhaseRemoveZombie()) return;  // it asks for the ending itself, where it brings one about
      break;
    case 2:
      RequestPhase(CheckWaveClear() ? BATTLE_PHASE::WAVE_END : BATTLE_PHASE::TURN_END);
  }
  ++PhaseRno;
}

void BattleController::PhaseTurnEnd() {
  if (PhaseRno == 0) {
    if (RequestEnd()) return;
    Units().InitDeadUnitList();
    GrantPassiveSkills(EnumBattleTiming::TURN_END);
    _passivePerformController->SetupPerformData();
    ++PhaseRno;
  }
  if (!SubPassiveSkillPhase()) return;
  Units().TurnEndInitAllUnit();
  UpdateTurn(TURN_TIMING_ID::TURN_END);
  RequestPhase(GetNextTurnPhase());
}

void BattleController::UpdateTurn(TURN_TIMING_ID timing) {
  BattleCommon::TurnController->UpdateTurn();
  Missions().LocalTurnNum = BattleCommon::TurnController->Turn;
  InterruptionDataTurnUpdate(timing);
}

}  // namespace velden
