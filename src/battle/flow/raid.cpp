// A raid's own start, and its turn's start in two halves: the boss's side, then all.
#include "battle/flow/battle_controller.h"
#include "combat/rules/block_controller.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {

void BattleController::PhaseRaidBattleStart() {
  switch (PhaseRno) {
    case 0:
      SetupBattleStartCommon();
      ShowCue(cue::Shot{SCENE_TYPE::RAID_BATTLE_START});
      Show(cue::Moment::RAID_TOTAL_DAMAGE);
      break;
    case 1:
      if (IsBusy(Lane::CAMERA)) return;
      ShowOpening();
      if (BaseBattleUnit* boss = BattleBlockController::GetBossUnit()) Show(cue::Moment::RAID_BOSS_APPEARS, boss);
      break;
    case 2:
      if (IsBusy(Lane::SHOT)) return;
      Show(cue::Moment::QUEST_START);
      break;
    case 3:
      if (IsBusy(Lane::BANNER)) return;
      RequestPhase(BATTLE_PHASE::WAVE_START);
  }
  ++PhaseRno;
}

void BattleController::PhaseRaidTurnStart() {
  bool isEnemyHalf = PhaseRno < 6;
  UnitList units = isEnemyHalf ? UnitList(Units().EnemyList) : Units().AllUnitList;
  switch (PhaseRno) {
    case 0:
      BeginTurn();
      if (!_isInterruptionOneTime) InterruptionDataTurnUpdate(TURN_TIMING_ID::TURN_START);
      break;
    case 1:
      if (IsBusy(Lane::SHOT)) return;
      ShowCue(cue::TurnCall{GetTurnNumbers()});
      break;
    case 2:
      if (IsBusy(Lane::BANNER)) return;
      SetupUnitInformationUI(isEnemyHalf);
      break;
    case 3:
    case 7:
      if (!SubPassiveSkillPhase_Sub(units, /*isTurnStart=*/true)) return;
      break;
    case 4:
    case 8:
      if (!SubPhaseSkillDamage(/*isPassive=*/false, units, /*isTurnStart=*/true)) return;
      break;
    case 5:
      if (IsBusy(Lane::GAUGE, Lane::TURN_POP)) return;
      Show(cue::Moment::GAUGES_END);
      ShowCue(cue::Shot{SCENE_TYPE::RAID_TURN_START_LOOKAT_PLAYER});
      break;
    case 6:
      if (IsBusy(Lane::SHOT)) return;
      SetupUnitInformationUI(isEnemyHalf);
      if (!_isInterruptionOneTime) Units().TurnStartSpRecover();  // only now have the passives raised it
      BeginActionOrder();
      break;
    case 9:
      if (IsBusy(Lane::GAUGE, Lane::TURN_POP, Lane::BANNER)) return;
      Show(cue::Moment::GAUGES_END);
      break;
    case 10:
      if (!SubPassiveSkillPhase()) return;
      RequestEndOr(BATTLE_PHASE::BEFORE_ACTION);
  }
  ++PhaseRno;
}

}  // namespace velden
