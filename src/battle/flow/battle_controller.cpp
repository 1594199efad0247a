#include "battle/flow/battle_controller.h"

#include <algorithm>

namespace velden {

struct BattleController::PhaseLine {
  BATTLE_PHASE phase;
  BattleTask (BattleController::*body)();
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
      {LOAD_WAIT, &Self::LoadWait, Locked},
      {QUEST_START, &Self::QuestStart, RetireWaits},
      {WAVE_START, &Self::WaveStart, RetireWaits},
      {TURN_START, &Self::TurnStart},
      {TURN_OVER, &Self::TurnOver, RetireWaits},
      {BEFORE_ACTION, &Self::BeforeAction},
      {SKIP_ACTION, &Self::SkipAction},
      {SKILL_SELECT_PRE, &Self::SkillSelectPre},
      {SKILL_SELECT_AUTO, &Self::SkillSelectAuto},
      {SKILL_SELECT, &Self::SkillSelect},
      {TARGET_SELECT, &Self::TargetSelect},
      {TARGET_SELECT_END, &Self::TargetSelectEnd},
      {ATTACK_ACTION_PRE, &Self::AttackActionPre},
      {DAMAGE_CALC, &Self::DamageCalc},
      {TAG_CUTIN, &Self::TagCutin, Performs},
      {TIME_LINE_UPDATE, &Self::TimeLineUpdate, Performs},
      {ATTACK_ACTION_END, &Self::AttackActionEnd, Performs},
      {DAMAGE_ACTION, &Self::DamageAction},
      {ANOMALY_ACTIVE, &Self::AnomalyActive},
      {SKILL_EFFECT, &Self::SkillEffect},
      {DAMAGE_AFTER, &Self::DamageAfter},
      {ADD_REFLECT_ATTACK, &Self::ReflectAttack},
      {ADD_COUNTER_ATTACK, &Self::CounterAttack},
      {ANOMALY_DAMAGE, &Self::AnomalyDamage},
      {ACTION_END, &Self::ActionEnd},
      {NEXT_UNIT_CHECK, &Self::NextUnitCheck},
      {TURN_END_PRE, &Self::TurnEndPre},
      {TURN_END, &Self::TurnEnd},
      {WAVE_END, &Self::WaveEnd, Locked},
      {NEXT_WAVE_WAIT, &Self::NextWaveWait, Locked},
      {CLEAR_DEAD_ACTION, &Self::ClearDeadAction, Locked},
      {CLEAR_DRAGON_HEAVEN_DEFEAT_ACTION, &Self::ClearDragonHeavenDefeatAction, Locked},
      {CLEAR, &Self::Clear, Locked},
      {RETIRE, &Self::Retire, Locked},
      {FAIL, &Self::Fail, Locked},
      {FAIL_TURN_OVER, &Self::FailTurnOver, Locked},
      {RAID_BATTLE_START, &Self::RaidBattleStart, RetireWaits},
      {RAID_TURN_START, &Self::RaidTurnStart},
      {RAID_FAIL, &Self::Fail, Locked},
      {RAID_TURN_OVER, &Self::FailTurnOver, Locked},
  };
  static_assert(std::size(lines) == SlotOf(RAID_TURN_OVER) + 1);
  static_assert(std::ranges::all_of(lines, [](const PhaseLine& line) { return &line == &lines[SlotOf(line.phase)]; }));
  return lines[SlotOf(phase)];
}

void BattleController::Step(float unscaledSeconds) {
  if (!_ending) PlayPhase();
  _battleTimer += unscaledSeconds;
  if (IsAutoMode()) _battleAutoTimer += unscaledSeconds;
  CheckRetireRequest();
  if (HasRequestedPhase()) UpdateNextPhaseStatus();
}

void BattleController::PlayPhase() {
  auto body = LineOf(_phaseStatus).body;
  if (_stepsOfPhase++ > 0)
    tasks.Step();
  else if (body)
    tasks.Begin((this->*body)());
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
  _stepsOfPhase = 0;
  tasks.Drop();
}

}  // namespace velden
