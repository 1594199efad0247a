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
    BattleAccessoryEffectProcess::SkillEffectExecutionAllUnit(Units());
    BattlePotentialSkillEffectProcess::SkillEffectExecutionAllUnit(Units());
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
    ShowCue(cue::RiderVoice{speaker,
                            _battle.isPartyStronger ? cue::RiderVoice::START_STRONG : cue::RiderVoice::START_WEAK});
}

BattleTask BattleController::QuestStart() {
  SetupBattleStartCommon();
  ShowCue(cue::Shot{SCENE_TYPE::BATTLE_START});
  co_await Ended(Lane::CAMERA);
  ShowOpening();
  co_await Ended(Lane::SHOT);
  SetSceneTurnStart();
  co_await Ended(Lane::CAMERA);
  Show(cue::Moment::QUEST_START);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

BattleTask BattleController::WaveStart() {
  if (!_isInterruptionOneTime) {
    InterruptionDataWaveInit();
    InterruptionDataTurnUpdate(TURN_TIMING_ID::WAVE_START);
    if (BaseBattleUnit* boss = Units().GetBossUnit()) co_await PresentBoss(*boss);
  }
  SetSceneTurnStart();
  if (!_isInterruptionOneTime) GrantPassiveSkills(EnumBattleTiming::WAVE_START);
  Show(cue::Moment::WAVE_BEGINS);
  for (BaseBattleUnit* unit : Units().PlayerAndFriendList) unit->SpecialEffect.PopEntry();
  co_await Ended(Lane::SHOT);
  RequestPhase(GetNextTurnPhase());
}

// A raid's has had its own entrance.
BattleTask BattleController::PresentBoss(BaseBattleUnit& boss) {
  if (!_isRaid) ShowCue(cue::Shot{SCENE_TYPE::BOSS_APPEAR, boss.PosNo});
  Show(cue::Moment::BOSS_WAVE, _isRaid ? nullptr : &boss);
  co_await Ended(Lane::SHOT, Lane::BANNER);
  Show(cue::Moment::BOSS_WAVE_END);
}

BattleTask BattleController::WaveEnd() {
  co_await WakeTheExhausted();
  co_await FellZombies();
  if (HasRequestedPhase() || RequestEnd()) co_return;
  GrantPassiveSkills(EnumBattleTiming::WAVE_END);
  _passivePerformController->SetupPerformData();
  co_await PlayPassives();
  SetSceneTurnStart();
  co_await Ended(Lane::CAMERA);
  Units().InitDeadUnitList();
  Show(cue::Moment::WAVE_ENDS);
  co_await Ended(Lane::POP);
  Show(cue::Moment::WIPE_IN);
  co_await Ended(Lane::BANNER);
  Units().WaveEndInitAllUnit();
  Show(cue::Moment::WAVE_GONE);
  UpdateTurn(TURN_TIMING_ID::WAVE_END);
  RequestPhase(BATTLE_PHASE::NEXT_WAVE_WAIT);
}

BattleTask BattleController::NextWaveWait() {
  ChangeWave();
  co_await Ended(Lane::LOADING);
  Show(cue::Moment::WIPE_OUT);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

void BattleController::ChangeWave() {
  AddQuestDefeatEnemyInfo();
  _battle.blocks.UpdateNowBlock();
  _battle.turns.ResetBlockTurn();
  Show(cue::Moment::ENEMIES_GO);
  if (_actionUnit && _actionUnit->IsEnemy()) _actionUnit = nullptr;
  _attackUnit = nullptr;
  Units().DestroyEnemy();
  BattlePassiveSkillEffectProcess::ForceOffPassiveSkillAllUnit(AllUnits());
  Units().NextWaveAllUnit();
  BuildEnemies();
  Show(cue::Moment::UNITS_BUILT);
}

}  // namespace velden
