#include "battle/flow/battle_controller.h"

#include <algorithm>

#include "api/quest/battle_report.h"
#include "battle/flow/turn_phases.h"
#include "state/quest/quest_manager.h"

namespace velden {

struct BattleController::PhaseRow {
  BATTLE_PHASE phase;
  BattleTask (*begin)(BattleController&);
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

const BattleController::PhaseRow& BattleController::RowOf(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  using Self = BattleController;
  static constexpr PhaseRow rows[] = {
      {NONE, nullptr, Locked},
      {LOAD_WAIT, [](Self& self) { return self._waves.AwaitLoading(); }, Locked},
      {QUEST_START, [](Self& self) { return self._waves.PlayQuestStart(); }, RetireWaits},
      {WAVE_START, [](Self& self) { return self._waves.PlayWaveStart(); }, RetireWaits},
      {TURN_START, [](Self& self) { return self._turns.PlayTurnStart(); }},
      {TURN_OVER, [](Self& self) { return self._turns.AnnounceTurnsOver(); }, RetireWaits},
      {BEFORE_ACTION, [](Self& self) { return self._actions.PrepareAction(); }},
      {SKIP_ACTION, [](Self& self) { return self._actions.SkipAction(); }},
      {SKILL_SELECT_PRE, [](Self& self) { return self._choice.BeginChoice(); }},
      {SKILL_SELECT_AUTO, [](Self& self) { return self._choice.ChooseAutomatically(); }},
      {SKILL_SELECT, [](Self& self) { return self._choice.ChooseSkillByHand(); }},
      {TARGET_SELECT, [](Self& self) { return self._choice.ChooseTargetByHand(); }},
      {TARGET_SELECT_END, [](Self& self) { return self._choice.EndChoice(); }},
      {ATTACK_ACTION_PRE, [](Self& self) { return self._attack.BeginAttack(); }},
      {DAMAGE_CALC, [](Self& self) { return self._attack.CalcAttack(); }},
      {TAG_CUTIN, [](Self& self) { return self._attack.PlayTagCutIns(); }, Performs},
      {SKILL_SCENE, [](Self& self) { return self._attack.BeginSkillScene(); }, Performs},
      {ATTACK_ACTION_END, [](Self& self) { return self._attack.EndAttackScene(); }, Performs},
      {DAMAGE_ACTION, [](Self& self) { return self._attack.PlayHits(); }},
      {ANOMALY_ACTIVE, [](Self& self) { return self._attack.PlayAilmentEffects(); }},
      {SKILL_EFFECT, [](Self& self) { return self._attack.PlayOtherEffects(); }},
      {DAMAGE_AFTER, [](Self& self) { return self._attack.PlayAftermath(); }},
      {ADD_REFLECT_ATTACK, [](Self& self) { return self._attack.ReflectAttack(); }},
      {ADD_COUNTER_ATTACK, [](Self& self) { return self._attack.CounterAttack(); }},
      {ANOMALY_DAMAGE, [](Self& self) { return self._actions.PlayAnomalyDamage(); }},
      {ACTION_END, [](Self& self) { return self._actions.PlayActionEnd(); }},
      {NEXT_UNIT_CHECK, [](Self& self) { return self._actions.GoToNextUnit(); }},
      {TURN_END_PRE, [](Self& self) { return self._turns.PrepareTurnEnd(); }},
      {TURN_END, [](Self& self) { return self._turns.PlayTurnEnd(); }},
      {WAVE_END, [](Self& self) { return self._waves.PlayWaveEnd(); }, Locked},
      {NEXT_WAVE_WAIT, [](Self& self) { return self._waves.BringNextWave(); }, Locked},
      {CLEAR_DEAD_ACTION, [](Self& self) { return self._endings.PlayLastFall(); }, Locked},
      {CLEAR_DRAGON_HEAVEN_DEFEAT_ACTION, [](Self& self) { return self._endings.PlayDisasterBossDefeat(); }, Locked},
      {CLEAR, [](Self& self) { return self._endings.PlayClear(); }, Locked},
      {RETIRE, [](Self& self) { return self._endings.Retire(); }, Locked},
      {FAIL, [](Self& self) { return self._endings.PlayDefeat(); }, Locked},
      {FAIL_TURN_OVER, [](Self& self) { return self._endings.PlayDefeatByTurns(); }, Locked},
      {RAID_BATTLE_START, [](Self& self) { return self._waves.PlayRaidStart(); }, RetireWaits},
      {RAID_TURN_START, [](Self& self) { return self._turns.PlayRaidTurnStart(); }},
      {RAID_FAIL, [](Self& self) { return self._endings.PlayDefeat(); }, Locked},
      {RAID_TURN_OVER, [](Self& self) { return self._endings.PlayDefeatByTurns(); }, Locked},
  };
  static_assert(std::size(rows) == SlotOf(RAID_TURN_OVER) + 1);
  static_assert(std::ranges::all_of(rows, [](const PhaseRow& row) { return &row == &rows[SlotOf(row.phase)]; }));
  return rows[SlotOf(phase)];
}

// Phases of a turn that follow upon each other share it, or a battle would last the longer the fewer frames there are
// in a second. Each action waits for the screen.
void BattleController::PlayFrame(float unscaledSeconds) {
  BATTLE_PHASE before{};
  do {
    before = _course.phase;
    Step(std::exchange(unscaledSeconds, 0.0f));
  } while (_stepsOfPhase == 0 && IsWithinTurn(before) && IsWithinTurn(_course.phase));
}

void BattleController::Step(float unscaledSeconds) {
  if (!Ending()) PlayPhase();
  _course.seconds += unscaledSeconds;
  if (_course.IsAutoMode()) _course.autoSeconds += unscaledSeconds;
  ObeyRetireRequest();
  if (_course.requestedPhase != BATTLE_PHASE::NONE) BeginRequestedPhase();
}

void BattleController::PlayPhase() {
  auto begin = RowOf(_course.phase).begin;
  if (_stepsOfPhase++ > 0)
    _course.tasks.Step();
  else if (begin)
    _course.tasks.Begin(begin(*this));
}

void BattleController::ObeyRetireRequest() {
  if (!_wantsToRetire) return;
  unsigned traits = RowOf(_course.phase).traits;
  if (traits & RetireWaits) return;
  if (traits & Performs) ShowCue(cue::Moment{cue::Moment::PERFORMANCE_STOP});
  _course.requestedPhase = BATTLE_PHASE::RETIRE;
}

BattleReport BattleController::Report() const { return _endings.Report(); }

bool BattleController::IsPauseRefusedIn(BATTLE_PHASE phase) { return RowOf(phase).traits & RefusesPause; }

void BattleController::BeginRequestedPhase() {
  _course.phase = std::exchange(_course.requestedPhase, BATTLE_PHASE::NONE);
  _stepsOfPhase = 0;
  _course.tasks.Drop();
}

}  // namespace velden
