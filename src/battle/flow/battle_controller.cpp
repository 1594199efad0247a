#include "battle/flow/battle_controller.h"

#include <algorithm>

namespace velden {

struct BattleController::PhaseLine {
  BATTLE_PHASE phase;
  void (BattleController::*body)();
  unsigned traits = 0;
};

namespace {

enum PhaseTrait : unsigned {
  RetireWaits = 1 << 0,
  RefusesPause = 1 << 1,  // and the back key
  Performs = 1 << 2,      // a retire breaks its performance off
  Locked = RetireWaits | RefusesPause,
};

}  // namespace

const BattleController::PhaseLine& BattleController::LineOf(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  using Self = BattleController;
  static constexpr PhaseLine lines[] = {
      {NONE, nullptr, Locked},
      {LOAD_WAIT, &Self::PhaseLoadWait, Locked},
      {QUEST_START, &Self::PhaseQuestStart, RetireWaits},
      {WAVE_START, &Self::PhaseWaveStart, RetireWaits},
      {TURN_START, &Self::PhaseTurnStart},
      {TURN_OVER, &Self::PhaseTurnOver, RetireWaits},
      {BEFORE_ACTION, &Self::PhaseBeforeAction},
      {SKIP_ACTION, &Self::PhaseSkipAction},
      {SKILL_SELECT_PRE, &Self::PhaseSkillSelectPre},
      {SKILL_SELECT_AUTO, &Self::PhaseSkillSelectAuto},
      {SKILL_SELECT, &Self::PhaseSkillSelect},
      {TARGET_SELECT, &Self::PhaseTargetSelect},
      {TARGET_SELECT_END, &Self::PhaseTargetSelectEnd},
      {ATTACK_ACTION_PRE, &Self::PhaseAttackActionPre},
      {DAMAGE_CALC, &Self::PhaseDamageCalc},
      {TAG_CUTIN, &Self::PhaseTagCutin, Performs},
      {TIME_LINE_UPDATE, &Self::PhaseTimeLineUpdate, Performs},
      {ATTACK_ACTION_END, &Self::PhaseAttackActionEnd, Performs},
      {DAMAGE_ACTION, &Self::PhaseDamageAction},
      {ANOMALY_ACTIVE, &Self::PhaseAnomalyActive},
      {SKILL_EFFECT, &Self::PhaseSkillEffect},
      {DAMAGE_AFTER, &Self::PhaseDamageAfter},
      {ADD_REFLECT_ATTACK, &Self::PhaseReflectAttack},
      {ADD_COUNTER_ATTACK, &Self::PhaseCounterAttack},
      {ANOMALY_DAMAGE, &Self::PhaseAnomalyDamage},
      {ACTION_END, &Self::PhaseActionEnd},
      {NEXT_UNIT_CHECK, &Self::PhaseNextUnitCheck},
      {TURN_END_PRE, &Self::PhaseTurnEndPre},
      {TURN_END, &Self::PhaseTurnEnd},
      {WAVE_END, &Self::PhaseWaveEnd, Locked},
      {NEXT_WAVE_WAIT, &Self::PhaseNextWaveWait, Locked},
      {CLEAR_DEAD_ACTION, &Self::PhaseClearDeadAction, Locked},
      {CLEAR_DRAGON_HEAVEN_DEFEAT_ACTION, &Self::PhaseClearDragonHeavenDefeatAction, Locked},
      {CLEAR, &Self::PhaseClear, Locked},
      {RETIRE, &Self::PhaseRetire, Locked},
      {FAIL, &Self::PhaseFail, Locked},
      {FAIL_TURN_OVER, &Self::PhaseFailTurnOver, Locked},
      {RAID_BATTLE_START, &Self::PhaseRaidBattleStart, RetireWaits},
      {RAID_TURN_START, &Self::PhaseRaidTurnStart},
      {RAID_FAIL, &Self::PhaseFail, Locked},
      {RAID_TURN_OVER, &Self::PhaseFailTurnOver, Locked},
  };
  static_assert(std::size(lines) == SlotOf(RAID_TURN_OVER) + 1);
  static_assert(std::ranges::all_of(lines, [](const PhaseLine& line) { return &line == &lines[SlotOf(line.phase)]; }));
  return lines[SlotOf(phase)];
}

void BattleController::Step(float unscaledSeconds) {
  if (auto body = LineOf(_phaseStatus).body; body && !_ending) (this->*body)();
  _battleTimer += unscaledSeconds;
  if (IsAutoMode()) _battleAutoTimer += unscaledSeconds;
  CheckRetireRequest();
  if (_nextPhaseStatus != BATTLE_PHASE::NONE) UpdateNextPhaseStatus();
}

void BattleController::CheckRetireRequest() {
  if (!_isRetireRequest) return;
  unsigned traits = LineOf(_phaseStatus).traits;
  if (traits & RetireWaits) return;
  if (traits & Performs) Show(cue::Moment::PERFORMANCE_STOP);
  RequestPhase(BATTLE_PHASE::RETIRE);
}

bool BattleController::CheckDisablePausePhase(BATTLE_PHASE phase) { return LineOf(phase).traits & RefusesPause; }

void BattleController::UpdateNextPhaseStatus() {
  _phaseStatus = std::exchange(_nextPhaseStatus, BATTLE_PHASE::NONE);
  PhaseRno = 0;
  _at = {};
}

}  // namespace velden
