#include "battle/flow/turns.h"

#include "battle/flow/action_steps.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/passive_queue.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/battle_units.h"

namespace velden {

cue::TurnNumbers BattleTurns::GetTurnNumbers() const {
  const BattleWaveCounter& waves = _battle.waves;
  return {waves.ShownWaveNo, waves.ShownWaveCount, _battle.turns.Turn, waves.BlockType()};
}

void BattleTurns::RequestNextTurn() {
  if (_battle.judge.AreTurnsOver())
    RequestPhase(BATTLE_PHASE::TURNS_OVER);
  else
    RequestPhase(_course.isRaid ? BATTLE_PHASE::RAID_TURN_START : BATTLE_PHASE::TURN_START);
}

void BattleTurns::ShowTurnStartShot() {
  ShowCue(cue::Shot{_course.isRaid ? SHOT_TYPE::RAID_TURN_START_LOOKAT_ENEMY : SHOT_TYPE::TURN_START});
}

void BattleTurns::BeginTurn() {
  ShowTurnStartShot();
  if (!_saving.isFreshlyResumed) {
    _passives.FirePassiveSkills(EnumBattleTiming::TURN_START);
    Units().CoolDownSkills();
  }
  _passives.queue.ReplaceFromUnits();
}

// Shows the gauges, and carries out the queued passives of their sides.
void BattleTurns::PlayTurnStartPassives(bool isEnemyOnly) {
  UnitList units = isEnemyOnly ? UnitList(Units().EnemyList) : Units().AllUnitList;
  ShowCue(cue::TurnGauges{units});
  for (BaseBattleUnit* unit : units) unit->EventBonus.PendingPops.clear();
  while (auto passive = _passives.queue.TakeNextButForms(_course.actingUnit, isEnemyOnly)) {
    passive->Run();
    if (BattleCommon::View && passive->HasPopWhenRun())
      ShowCue(cue::PassivePop{passive->Owner, passive->Fired.PassiveSkill, cue::PassivePop::When::TURN_START});
  }
}

void BattleTurns::BeginActionOrder() {
  Units().OrderActions();
  if (_saving.isFreshlyResumed) {
    _saving.ResumeOrder();
    // A battle that was already decided when stored ends at once, and its ending shows a unit that fell.
    for (BaseBattleUnit* unit : Units().AllUnitList)
      if (unit->IsDead() || unit->HasVanished()) Units().AddDeadUnit(*unit);
  }
  ShowCue(cue::ActionOrder{GetTurnNumbers()});
}

void BattleTurns::RecordAndLogTurnStart() {
  if (_saving.isFreshlyResumed) return;
  Units().RecordTurnSp();
  _saving.LogTurn(TURN_TIMING_ID::TURN_START);
}

BattleTask BattleTurns::PlayTurnStart() {
  BeginTurn();
  if (!_saving.isFreshlyResumed) Missions().ForgetCriticals();
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnAnnouncement{GetTurnNumbers()});
  co_await Ended(Lane::BANNER);
  Units().OrderActions();  // the passives are carried out in this order, and may change it
  PlayTurnStartPassives(/*isEnemyOnly=*/false);
  BeginActionOrder();
  co_await _passives.PlayPassiveChanges(AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP);
  if (!_saving.isFreshlyResumed) ShowMoment(cue::Moment::TURN_POPS_END);
  RecordAndLogTurnStart();
  _changes.DropVainRecoveries(/*isPassive=*/false);
  co_await _changes.PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER);
  ShowMoment(cue::Moment::GAUGES_END);
  co_await _passives.PlayQueuedPassives();
  RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
}

// First the boss's side, then all.
BattleTask BattleTurns::PlayRaidTurnStart() {
  BeginTurn();
  if (!_saving.isFreshlyResumed) _saving.LogTurn(TURN_TIMING_ID::TURN_START);
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnAnnouncement{GetTurnNumbers()});

  co_await Ended(Lane::BANNER);
  PlayTurnStartPassives(/*isEnemyOnly=*/true);
  const UnitList enemies = Units().EnemyList;
  co_await _passives.PlayPassiveChanges(enemies, /*isTurnStart=*/true);
  _changes.DropVainRecoveries(/*isPassive=*/false);
  co_await _changes.PlayGaugeChanges(/*isPassive=*/false, enemies, /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP);
  ShowMoment(cue::Moment::GAUGES_END);
  ShowCue(cue::Shot{SHOT_TYPE::RAID_TURN_START_LOOKAT_PLAYER});

  co_await Ended(Lane::SHOT);
  PlayTurnStartPassives(/*isEnemyOnly=*/false);
  if (!_saving.isFreshlyResumed) Units().RecordTurnSp();  // the passives have just raised it
  BeginActionOrder();
  co_await _passives.PlayPassiveChanges(AllUnits(), /*isTurnStart=*/true);
  _changes.DropVainRecoveries(/*isPassive=*/false);
  co_await _changes.PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER);
  ShowMoment(cue::Moment::GAUGES_END);
  co_await _passives.PlayQueuedPassives();
  RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
}

BattleTask BattleTurns::AnnounceTurnsOver() {
  ShowTurnStartShot();
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnAnnouncement{.numbers = GetTurnNumbers(), .areTurnsOver = true});
  co_await Ended(Lane::BANNER);
  ShowMoment(cue::Moment::TURNS_OVER);
  co_await Ended(Lane::BANNER);
  RequestPhase(_course.isRaid ? BATTLE_PHASE::RAID_DEFEAT_BY_TURNS : BATTLE_PHASE::DEFEAT_BY_TURNS);
}

BattleTask BattleTurns::PrepareTurnEnd() {
  co_await _changes.WakeTheExhausted();
  co_await _changes.FellZombies();
  if (!HasRequestedPhase()) RequestPhase(IsWaveCleared() ? BATTLE_PHASE::WAVE_END : BATTLE_PHASE::TURN_END);
}

BattleTask BattleTurns::PlayTurnEnd() {
  if (RequestEndIfDecided()) co_return;
  Units().ForgetTheDead();
  _passives.FirePassiveSkills(EnumBattleTiming::TURN_END);
  co_await _passives.PlayPassives();
  Units().EndTurn();
  GoToNextTurn(TURN_TIMING_ID::TURN_END);
  RequestNextTurn();
}

void BattleTurns::GoToNextTurn(TURN_TIMING_ID timing) {
  _battle.turns.GoToNextTurn();
  Missions().Turn = _battle.turns.Turn;
  _saving.LogTurn(timing);
}

}  // namespace velden
