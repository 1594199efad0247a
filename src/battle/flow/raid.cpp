// A raid's own start, and its turn's start in two halves: the boss's side, then all.
#include "battle/flow/battle_controller.h"
#include "combat/rules/block_controller.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {

BattleTask BattleController::RaidBattleStart() {
  SetupBattleStartCommon();
  ShowCue(cue::Shot{SCENE_TYPE::RAID_BATTLE_START});
  Show(cue::Moment::RAID_TOTAL_DAMAGE);
  co_await Ended(Lane::CAMERA);
  ShowOpening();
  if (BaseBattleUnit* boss = Units().GetBossUnit()) Show(cue::Moment::RAID_BOSS_APPEARS, boss);
  co_await Ended(Lane::SHOT);
  Show(cue::Moment::QUEST_START);
  co_await Ended(Lane::BANNER);
  RequestPhase(BATTLE_PHASE::WAVE_START);
}

BattleTask BattleController::RaidTurnStart() {
  BeginTurn();
  if (!_isInterruptionOneTime) InterruptionDataTurnUpdate(TURN_TIMING_ID::TURN_START);
  co_await Ended(Lane::SHOT);
  ShowCue(cue::TurnCall{GetTurnNumbers()});

  co_await Ended(Lane::BANNER);
  SetupUnitInformationUI(/*isEnemyOnly=*/true);
  const UnitList enemies = Units().EnemyList;
  co_await PlayPassiveChanges(enemies, /*isTurnStart=*/true);
  co_await PlayGaugeChanges(/*isPassive=*/false, enemies, /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP);
  Show(cue::Moment::GAUGES_END);
  ShowCue(cue::Shot{SCENE_TYPE::RAID_TURN_START_LOOKAT_PLAYER});

  co_await Ended(Lane::SHOT);
  SetupUnitInformationUI(/*isEnemyOnly=*/false);
  if (!_isInterruptionOneTime) Units().TurnStartSpRecover();  // only now have the passives raised it
  BeginActionOrder();
  co_await PlayPassiveChanges(AllUnits(), /*isTurnStart=*/true);
  co_await PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/true);
  co_await Ended(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER);
  Show(cue::Moment::GAUGES_END);
  co_await PlayPassives();
  RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
}

}  // namespace velden
