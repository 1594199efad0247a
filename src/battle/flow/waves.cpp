#include "battle/flow/waves.h"

#include <stdexcept>

#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "battle/flow/action_steps.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/accessory_effects.h"
#include "combat/skills/passive_queue.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/battle_units.h"
#include "state/quest/quest_manager.h"

namespace velden {

BattleTask BattleWaves::AwaitLoading() {
  co_await Idle(Lane::LOADING);
  ShowMoment(cue::Moment::LOADED);
  RequestPhase(_course.isRaid ? BATTLE_PHASE::RAID_START : BATTLE_PHASE::QUEST_START);
}

void BattleWaves::PrepareParty() {
  if (_saving.isResumed) return;
  AccessoryEffects::ApplyToAll(Units());
  PotentialEffects::ApplyToAll(Units());
  Units().FillAllHp();
  Units().InitSp();
  _passives.FirePassiveSkills(EnumBattleTiming::BATTLE_START);  // some look at the HP and SP that units begin with
}

void BattleWaves::ShowOpening() {
  ShowMoment(cue::Moment::OPENING);
  if (_saving.isResumed) return;
  if (BaseBattleUnit* speaker = Units().DrawPlayerUnit())
    ShowCue(cue::RiderVoice{speaker,
                            _battle.hasRecommendedPower ? cue::RiderVoice::START_STRONG : cue::RiderVoice::START_WEAK});
}

BattleTask BattleWaves::PlayQuestStart() {
  PrepareParty();
  ShowCue(cue::Shot{SHOT_TYPE::BATTLE_START});
  co_await Ended(Lane::CAMERA);
  ShowOpening();
  co_await Ended(Lane::SHOT);
  _turns.ShowTurnStartShot();
  co_await Ended(Lane::CAMERA);
  ShowMoment(cue::Moment::QUEST_START);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

BattleTask BattleWaves::PlayRaidStart() {
  PrepareParty();
  ShowCue(cue::Shot{SHOT_TYPE::RAID_BATTLE_START});
  ShowMoment(cue::Moment::RAID_TOTAL_DAMAGE);
  co_await Ended(Lane::CAMERA);
  ShowOpening();
  if (BaseBattleUnit* boss = Units().GetBossUnit()) ShowMoment(cue::Moment::RAID_BOSS_APPEARS, boss);
  co_await Ended(Lane::SHOT);
  ShowMoment(cue::Moment::QUEST_START);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

BattleTask BattleWaves::PlayWaveStart() {
  if (!_saving.isFreshlyResumed) {
    _saving.BeginWave();
    _saving.LogTurn(TURN_TIMING_ID::WAVE_START);
    if (BaseBattleUnit* boss = Units().GetBossUnit()) co_await PresentBoss(*boss);
  }
  _turns.ShowTurnStartShot();
  if (!_saving.isFreshlyResumed) _passives.FirePassiveSkills(EnumBattleTiming::WAVE_START);
  ShowMoment(cue::Moment::WAVE_BEGINS);
  for (BaseBattleUnit* unit : Units().PlayerAndFriendList) unit->EventBonus.QueuePops();
  co_await Ended(Lane::SHOT);
  _turns.RequestNextTurn();
}

// A raid's boss has already appeared when the battle began.
BattleTask BattleWaves::PresentBoss(BaseBattleUnit& boss) {
  if (!_course.isRaid) ShowCue(cue::Shot{SHOT_TYPE::BOSS_APPEAR, boss.PosNo});
  ShowMoment(cue::Moment::BOSS_WAVE, _course.isRaid ? nullptr : &boss);
  co_await Ended(Lane::SHOT, Lane::BANNER);
  ShowMoment(cue::Moment::BOSS_WAVE_END);
}

BattleTask BattleWaves::PlayWaveEnd() {
  co_await _changes.WakeTheExhausted();
  co_await _changes.FellZombies();
  if (HasRequestedPhase() || RequestEndIfDecided()) co_return;
  _passives.FirePassiveSkills(EnumBattleTiming::WAVE_END);
  co_await _passives.PlayPassives();
  _turns.ShowTurnStartShot();
  co_await Ended(Lane::CAMERA);
  Units().ForgetTheDead();
  ShowMoment(cue::Moment::WAVE_ENDS);
  co_await Ended(Lane::POP);
  ShowMoment(cue::Moment::WIPE_IN);
  co_await Ended(Lane::BANNER);
  Units().EndWave();
  ShowMoment(cue::Moment::WAVE_GONE);
  _turns.GoToNextTurn(TURN_TIMING_ID::WAVE_END);
  RequestPhase(BATTLE_PHASE::NEXT_WAVE);
}

BattleTask BattleWaves::BringNextWave() {
  ChangeWave();
  co_await Ended(Lane::LOADING);
  ShowMoment(cue::Moment::WIPE_OUT);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

void BattleWaves::ChangeWave() {
  ListDefeatedEnemies();
  _battle.waves.GoToNextWave();
  _battle.turns.RestartWaveTurns();
  ShowMoment(cue::Moment::ENEMIES_GO);
  if (_course.actingUnit && _course.actingUnit->IsEnemy()) _course.actingUnit = nullptr;
  _course.attacker = nullptr;
  Units().RemoveEnemies();
  PassiveSkillRules::SwitchOffForNextWave(AllUnits());
  Units().EnterNextWave();
  BuildEnemies();
  ShowMoment(cue::Moment::UNITS_BUILT);
}

// An incomplete wave would be won too easily, and one side alone can't fight.
void BattleWaves::BuildEnemies() {
  if (!Units().GenerateEnemies(BATTLE_TYPE::QUEST) || Units().PlayerList.IsEmpty())
    throw std::runtime_error("The tables lack a unit of this battle");
  Units().ListUnits();
  Units().AddLettersToTwins();
  Units().PlaceEnemies();
}

void BattleWaves::ListDefeatedEnemies() {
  auto defeated = List<Ref<CommonDefeatedEnemy>>::Empty();
  for (UnitEnemy* enemy : Units().EnemyList)
    if (enemy->IsDead()) defeated.Add(New<CommonDefeatedEnemy>(enemy->IsMonsterOnly() ? 1u : 2u, enemy->EnemyId));
  if (defeated.Count() == 0) return;
  const String& blockId = _course.quest->BlockList[_battle.waves.WaveNo - 1]->MasterBattleBlockId;
  _course.defeatedEnemies.Add(New<CommonDefeatedWave>(blockId, defeated.ToArray()));
}

}  // namespace velden
