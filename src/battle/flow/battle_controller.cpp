#include "battle/flow/battle_controller.h"

#include <algorithm>

#include "api/quest/battle_report.h"
#include "battle/flow/turn_phases.h"
#include "state/quest/quest_manager.h"

namespace velden {

struct BattleController::PhaseLine {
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

const BattleController::PhaseLine& BattleController::LineOf(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  using Self = BattleController;
  static constexpr PhaseLine lines[] = {
      {NONE, nullptr, Locked},
      {LOAD_WAIT, [](Self& self) { return self._waves.LoadWait(); }, Locked},
      {QUEST_START, [](Self& self) { return self._waves.QuestStart(); }, RetireWaits},
      {WAVE_START, [](Self& self) { return self._waves.WaveStart(); }, RetireWaits},
      {TURN_START, [](Self& self) { return self._turns.TurnStart(); }},
      {TURN_OVER, [](Self& self) { return self._turns.TurnOver(); }, RetireWaits},
      {BEFORE_ACTION, [](Self& self) { return self._actions.BeforeAction(); }},
      {SKIP_ACTION, [](Self& self) { return self._actions.SkipAction(); }},
      {SKILL_SELECT_PRE, [](Self& self) { return self._choice.SkillSelectPre(); }},
      {SKILL_SELECT_AUTO, [](Self& self) { return self._choice.SkillSelectAuto(); }},
      {SKILL_SELECT, [](Self& self) { return self._choice.SkillSelect(); }},
      {TARGET_SELECT, [](Self& self) { return self._choice.TargetSelect(); }},
      {TARGET_SELECT_END, [](Self& self) { return self._choice.TargetSelectEnd(); }},
      {ATTACK_ACTION_PRE, [](Self& self) { return self._attack.AttackActionPre(); }},
      {DAMAGE_CALC, [](Self& self) { return self._attack.DamageCalc(); }},
      {TAG_CUTIN, [](Self& self) { return self._attack.TagCutin(); }, Performs},
      {TIME_LINE_UPDATE, [](Self& self) { return self._attack.TimeLineUpdate(); }, Performs},
      {ATTACK_ACTION_END, [](Self& self) { return self._attack.AttackActionEnd(); }, Performs},
      {DAMAGE_ACTION, [](Self& self) { return self._attack.DamageAction(); }},
      {ANOMALY_ACTIVE, [](Self& self) { return self._attack.AnomalyActive(); }},
      {SKILL_EFFECT, [](Self& self) { return self._attack.SkillEffect(); }},
      {DAMAGE_AFTER, [](Self& self) { return self._attack.DamageAfter(); }},
      {ADD_REFLECT_ATTACK, [](Self& self) { return self._attack.ReflectAttack(); }},
      {ADD_COUNTER_ATTACK, [](Self& self) { return self._attack.CounterAttack(); }},
      {ANOMALY_DAMAGE, [](Self& self) { return self._actions.AnomalyDamage(); }},
      {ACTION_END, [](Self& self) { return self._actions.ActionEnd(); }},
      {NEXT_UNIT_CHECK, [](Self& self) { return self._actions.NextUnitCheck(); }},
      {TURN_END_PRE, [](Self& self) { return self._turns.TurnEndPre(); }},
      {TURN_END, [](Self& self) { return self._turns.TurnEnd(); }},
      {WAVE_END, [](Self& self) { return self._waves.WaveEnd(); }, Locked},
      {NEXT_WAVE_WAIT, [](Self& self) { return self._waves.NextWaveWait(); }, Locked},
      {CLEAR_DEAD_ACTION, [](Self& self) { return self._endings.ClearDeadAction(); }, Locked},
      {CLEAR_DRAGON_HEAVEN_DEFEAT_ACTION, [](Self& self) { return self._endings.ClearDragonHeavenDefeatAction(); },
       Locked},
      {CLEAR, [](Self& self) { return self._endings.Clear(); }, Locked},
      {RETIRE, [](Self& self) { return self._endings.Retire(); }, Locked},
      {FAIL, [](Self& self) { return self._endings.Fail(); }, Locked},
      {FAIL_TURN_OVER, [](Self& self) { return self._endings.FailTurnOver(); }, Locked},
      {RAID_BATTLE_START, [](Self& self) { return self._waves.RaidBattleStart(); }, RetireWaits},
      {RAID_TURN_START, [](Self& self) { return self._turns.RaidTurnStart(); }},
      {RAID_FAIL, [](Self& self) { return self._endings.Fail(); }, Locked},
      {RAID_TURN_OVER, [](Self& self) { return self._endings.FailTurnOver(); }, Locked},
  };
  static_assert(std::size(lines) == SlotOf(RAID_TURN_OVER) + 1);
  static_assert(std::ranges::all_of(lines, [](const PhaseLine& line) { return &line == &lines[SlotOf(line.phase)]; }));
  return lines[SlotOf(phase)];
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
  auto begin = LineOf(_course.phase).begin;
  if (_stepsOfPhase++ > 0)
    _course.tasks.Step();
  else if (begin)
    _course.tasks.Begin(begin(*this));
}

void BattleController::ObeyRetireRequest() {
  if (!_wantsToRetire) return;
  unsigned traits = LineOf(_course.phase).traits;
  if (traits & RetireWaits) return;
  if (traits & Performs) ShowCue(cue::Moment{cue::Moment::PERFORMANCE_STOP});
  _course.requestedPhase = BATTLE_PHASE::RETIRE;
}

BattleReport BattleController::Report() const { return _endings.Report(); }

bool BattleController::IsPauseRefusedIn(BATTLE_PHASE phase) { return LineOf(phase).traits & RefusesPause; }

void BattleController::BeginRequestedPhase() {
  _course.phase = std::exchange(_course.requestedPhase, BATTLE_PHASE::NONE);
  _stepsOfPhase = 0;
  _course.tasks.Drop();
}

}  // namespace velden
