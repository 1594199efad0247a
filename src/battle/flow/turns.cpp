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
  BattlePassiveSkillEffectProcess::CheckOnPassiveSkillAllUnit(AllUnits());
  BattlePassiveSkillEffectProcess::CheckOffPassiveSkillAllUnit(AllUnits());
}

void BattleController::GrantPassiveSkills(EnumBattleTiming timing) {
  SwitchPassiveSkills();
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantAllUnit(AllUnits(), timing);
}

cue::TurnNumbers BattleController::GetTurnNumbers() const {
  const BattleBlockController& blocks = _battle.blocks;
  return {blocks.NormalBlockNo, blocks.MaxNormalBlockNo, _battle.turns.Turn, blocks.BlockType()};
}

BATTLE_PHASE BattleController::GetNextTurnPhase() const {
  if (_battle.judge.GetIsTurnOver()) return BATTLE_PHASE::TURN_OVER;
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

BattleTask BattleController::TurnStart() {
  BeginTurn();
  if (!_isInterruptionOneTime) Missions().ResetAttackCriticalNumArray();
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnCall{GetTurnNumbers()});
  co_await Ended(Lane::BANNER);
  Units().UpdateActionOrderList();  // the passives follow this order, and may change it
  SetupUnitInformationUI(/*isEnemyOnly=*/false);
  BeginActionOrder();
  co_await PlayPassiveChanges(AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP);
  if (!_isInterruptionOneTime) Show(cue::Moment::TURN_POPS_END);
  RecoverTurnStartSp();
  co_await PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER);
  Show(cue::Moment::GAUGES_END);
  co_await PlayPassives();
  RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
}

BattleTask BattleController::TurnOver() {
  SetSceneTurnStart();
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnCall{.numbers = GetTurnNumbers(), .isTurnOver = true});
  co_await Ended(Lane::BANNER);
  Show(cue::Moment::TURN_OVER);
  co_await Ended(Lane::BANNER);
  RequestPhase(_isRaid ? BATTLE_PHASE::RAID_TURN_OVER : BATTLE_PHASE::FAIL_TURN_OVER);
}

BattleTask BattleController::ActionEnd() {
  SwitchPassiveSkills();
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantOneUnit(*_actionUnit, EnumBattleTiming::AFTER_UNIT_ACTION);
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantAllUnit(AllUnits(), EnumBattleTiming::AFTER_ALL_UNIT_ACTION);
  _passivePerformController->SetupPerformData();
  BattleMemoryStoneEffectProcess::MemoryStoneRemove(_battle.memoryStone);
  Units().PassiveCoverAllUnitRemove();
  co_await PlayPassives();
  RequestPhase(BATTLE_PHASE::NEXT_UNIT_CHECK);
}

BattleTask BattleController::NextUnitCheck() {
  _actionUnit->ActionEndEvent();
  Show(cue::Moment::ACTION_ENDS);
  if (RequestEnd()) co_return;
  Units().InitDeadUnitList();
  if (CheckWaveClear()) {
    RequestPhase(BATTLE_PHASE::WAVE_END);
    co_return;
  }
  Show(cue::Moment::NEXT_UNIT);
  Units().UpdateActionUnit();
  Units().NextUnitCheckAllUnit();
  RequestPhase(Units().IsEndActionOrder() ? BATTLE_PHASE::TURN_END_PRE : BATTLE_PHASE::BEFORE_ACTION);
}

BattleTask BattleController::TurnEndPre() {
  co_await WakeTheExhausted();
  co_await FellZombies();
  if (!HasRequestedPhase()) RequestPhase(CheckWaveClear() ? BATTLE_PHASE::WAVE_END : BATTLE_PHASE::TURN_END);
}

BattleTask BattleController::TurnEnd() {
  if (RequestEnd()) co_return;
  Units().InitDeadUnitList();
  GrantPassiveSkills(EnumBattleTiming::TURN_END);
  _passivePerformController->SetupPerformData();
  co_await PlayPassives();
  Units().TurnEndInitAllUnit();
  UpdateTurn(TURN_TIMING_ID::TURN_END);
  RequestPhase(GetNextTurnPhase());
}

void BattleController::UpdateTurn(TURN_TIMING_ID timing) {
  _battle.turns.UpdateTurn();
  Missions().LocalTurnNum = _battle.turns.Turn;
  InterruptionDataTurnUpdate(timing);
}

}  // namespace velden
