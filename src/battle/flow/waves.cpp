// The start of a battle, and the start and the end of each wave.
#include "battle/flow/battle_controller.h"
#include "combat/rules/block_controller.h"
#include "combat/rules/turn_controller.h"
#include "combat/skills/accessory_process.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_process.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {

void BattleController::SetupBattleStartCommon() {
  if (!_isInterruptionOneTime) {
    BattleAccessoryEffectProcess::SkillEffectExecutionAllUnit();
    BattlePotentialSkillEffectProcess::SkillEffectExecutionAllUnit();
    GrantPassiveSkills(EnumBattleTiming::BATTLE_START);
  }
  if (_isInterruption) return;
  Units().InitAllUnitHp();
  Units().InitSp();
}

void BattleController::ShowOpening() {
  Show(cue::Moment::OPENING);
  if (_isInterruption) return;
  if (BaseBattleUnit* speaker = Units().GetRandomPlayerUnit())
    ShowCue(cue::RiderVoice{speaker, BattleCommon::IsPlayerCombatPowerStrong ? cue::RiderVoice::START_STRONG
                                                                             : cue::RiderVoice::START_WEAK});
}

void BattleController::PhaseQuestStart() {
  switch (PhaseRno) {
    case 0:
      SetupBattleStartCommon();
      ShowCue(cue::Shot{SCENE_TYPE::BATTLE_START});
      break;
    case 1:
      if (IsBusy(Lane::CAMERA)) return;
      ShowOpening();
      break;
    case 2:
      if (IsBusy(Lane::SHOT)) return;
      SetSceneTurnStart();
      break;
    case 3:
      if (IsBusy(Lane::CAMERA)) return;
      Show(cue::Moment::QUEST_START);
      break;
    case 4:
      if (IsBusy(Lane::BANNER)) return;
      RequestPhase(BATTLE_PHASE::WAVE_START);
  }
  ++PhaseRno;
}

void BattleController::PhaseWaveStart() {
  BaseBattleUnit* newBoss = _isInterruptionOneTime ? nullptr : BattleBlockController::GetBossUnit();
  switch (PhaseRno) {
    case 0:
      if (!_isInterruptionOneTime) {
        InterruptionDataWaveInit();
        InterruptionDataTurnUpdate(TURN_TIMING_ID::WAVE_START);
      }
      if (newBoss && !_isRaid) ShowCue(cue::Shot{SCENE_TYPE::BOSS_APPEAR, newBoss->PosNo});
      if (newBoss) Show(cue::Moment::BOSS_WAVE, _isRaid ? nullptr : newBoss);
      break;
    case 1:
      if (newBoss && IsBusy(Lane::SHOT, Lane::BANNER)) return;
      if (newBoss) Show(cue::Moment::BOSS_WAVE_END);
      SetSceneTurnStart();
      if (!_isInterruptionOneTime) GrantPassiveSkills(EnumBattleTiming::WAVE_START);
      Show(cue::Moment::WAVE_BEGINS);
      for (BaseBattleUnit* unit : Units().PlayerAndFriendList) unit->SpecialEffect.PopEntry();
      break;
    case 2:
      if (IsBusy(Lane::SHOT)) return;
      RequestPhase(GetNextTurnPhase());
  }
  ++PhaseRno;
}

void BattleController::PhaseWaveEnd() {
  switch (PhaseRno) {
    case 0:
      if (!SubPhaseRemoveExhaustion()) return;
      break;
    case 1:
      if (!SubPhaseRemoveZombie()) return;
      if (RequestEnd()) return;
      GrantPassiveSkills(EnumBattleTiming::WAVE_END);
      _passivePerformController->SetupPerformData();
      break;
    case 2:
      if (!SubPassiveSkillPhase()) return;
      SetSceneTurnStart();
      break;
    case 3:
      if (IsBusy(Lane::CAMERA)) return;
      Units().InitDeadUnitList();
      Show(cue::Moment::WAVE_ENDS);
      break;
    case 4:
      if (IsBusy(Lane::POP)) return;
      Show(cue::Moment::WIPE_IN);
      break;
    case 5:
      if (IsBusy(Lane::BANNER)) return;
      Units().WaveEndInitAllUnit();
      Show(cue::Moment::WAVE_GONE);
      UpdateTurn(TURN_TIMING_ID::WAVE_END);
      RequestPhase(BATTLE_PHASE::NEXT_WAVE_WAIT);
  }
  ++PhaseRno;
}

void BattleController::PhaseNextWaveWait() {
  switch (PhaseRno) {
    case 0:
      ChangeWave();
      break;
    case 1:
      if (IsBusy(Lane::LOADING)) return;
      Show(cue::Moment::WIPE_OUT);
      break;
    case 2:
      if (IsBusy(Lane::BANNER)) return;
      RequestPhase(BATTLE_PHASE::WAVE_START);
  }
  ++PhaseRno;
}

void BattleController::ChangeWave() {
  AddQuestDefeatEnemyInfo();
  BattleCommon::BlockController->UpdateNowBlock();
  BattleCommon::TurnController->ResetBlockTurn();
  Show(cue::Moment::ENEMIES_GO);
  if (_actionUnit && _actionUnit->IsEnemy()) _actionUnit = nullptr;
  _attackUnit = nullptr;
  Units().DestroyEnemy();
  BattlePassiveSkillEffectProcess::ForceOffPassiveSkillAllUnit();
  Units().NextWaveAllUnit();
  BuildEnemies();
  Show(cue::Moment::UNITS_BUILT);
}

}  // namespace velden
