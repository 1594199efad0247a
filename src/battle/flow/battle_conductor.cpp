#include "battle/flow/battle_conductor.h"

#include <algorithm>

#include "api/quest/battle_report.h"
#include "battle/flow/turn_phases.h"
#include "state/quest/quest_manager.h"

namespace velden {

struct BattleConductor::PhaseRow {
  BATTLE_PHASE phase;
  BattleTask (*begin)(BattleConductor&);
  unsigned traits = 0;
};

namespace {

enum PhaseTrait : unsigned {
  RetireWaits = 1 << 0,
  RefusesPause = 1 << 1,  // also by the back key
  Performs = 1 << 2,      // it shows a performance, which a retire breaks off
  Locked = RetireWaits | RefusesPause,
};

}  // namespace

const BattleConductor::PhaseRow& BattleConductor::RowOf(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  using Self = BattleConductor;
  static constexpr PhaseRow rows[] = {
      {NONE, nullptr, Locked},
      {LOADING, [](Self& self) { return self._waves.AwaitLoading(); }, Locked},
      {QUEST_START, [](Self& self) { return self._waves.PlayQuestStart(); }, RetireWaits},
      {WAVE_START, [](Self& self) { return self._waves.PlayWaveStart(); }, RetireWaits},
      {TURN_START, [](Self& self) { return self._turns.PlayTurnStart(); }},
      {TURNS_OVER, [](Self& self) { return self._turns.AnnounceTurnsOver(); }, RetireWaits},
      {BEFORE_ACTION, [](Self& self) { return self._actions.PrepareAction(); }},
      {SKIP_ACTION, [](Self& self) { return self._actions.SkipAction(); }},
      {CHOICE_START, [](Self& self) { return self._choice.BeginChoice(); }},
      {AUTO_CHOICE, [](Self& self) { return self._choice.ChooseAutomatically(); }},
      {SKILL_SELECT, [](Self& self) { return self._choice.ChooseSkillByHand(); }},
      {TARGET_SELECT, [](Self& self) { return self._choice.ChooseTargetByHand(); }},
      {CHOICE_END, [](Self& self) { return self._choice.EndChoice(); }},
      {ATTACK_START, [](Self& self) { return self._attack.BeginAttack(); }},
      {DAMAGE_CALC, [](Self& self) { return self._attack.CalcAttack(); }},
      {TAG_CUTIN, [](Self& self) { return self._attack.PlayTagCutIns(); }, Performs},
      {SKILL_SCENE, [](Self& self) { return self._attack.BeginSkillScene(); }, Performs},
      {ATTACK_SCENE_END, [](Self& self) { return self._attack.EndAttackScene(); }, Performs},
      {HITS, [](Self& self) { return self._attack.PlayHits(); }},
      {AILMENT_EFFECTS, [](Self& self) { return self._attack.PlayAilmentEffects(); }},
      {OTHER_EFFECTS, [](Self& self) { return self._attack.PlayOtherEffects(); }},
      {AFTERMATH, [](Self& self) { return self._attack.PlayAftermath(); }},
      {REFLECTION, [](Self& self) { return self._attack.ReflectAttack(); }},
      {COUNTER_ATTACK, [](Self& self) { return self._attack.CounterAttack(); }},
      {ANOMALY_DAMAGE, [](Self& self) { return self._actions.PlayAnomalyDamage(); }},
      {ACTION_END, [](Self& self) { return self._actions.PlayActionEnd(); }},
      {NEXT_UNIT, [](Self& self) { return self._actions.GoToNextUnit(); }},
      {BEFORE_TURN_END, [](Self& self) { return self._turns.PrepareTurnEnd(); }},
      {TURN_END, [](Self& self) { return self._turns.PlayTurnEnd(); }},
      {WAVE_END, [](Self& self) { return self._waves.PlayWaveEnd(); }, Locked},
      {NEXT_WAVE, [](Self& self) { return self._waves.BringNextWave(); }, Locked},
      {LAST_FALL, [](Self& self) { return self._endings.PlayLastFall(); }, Locked},
      {DISASTER_BOSS_DEFEAT, [](Self& self) { return self._endings.PlayDisasterBossDefeat(); }, Locked},
      {CLEAR, [](Self& self) { return self._endings.PlayClear(); }, Locked},
      {RETIRE, [](Self& self) { return self._endings.Retire(); }, Locked},
      {DEFEAT, [](Self& self) { return self._endings.PlayDefeat(); }, Locked},
      {DEFEAT_BY_TURNS, [](Self& self) { return self._endings.PlayDefeatByTurns(); }, Locked},
      {RAID_START, [](Self& self) { return self._waves.PlayRaidStart(); }, RetireWaits},
      {RAID_TURN_START, [](Self& self) { return self._turns.PlayRaidTurnStart(); }},
      {RAID_DEFEAT, [](Self& self) { return self._endings.PlayDefeat(); }, Locked},
      {RAID_DEFEAT_BY_TURNS, [](Self& self) { return self._endings.PlayDefeatByTurns(); }, Locked},
  };
  static_assert(std::size(rows) == SlotOf(RAID_DEFEAT_BY_TURNS) + 1);
  static_assert(std::ranges::all_of(rows, [](const PhaseRow& row) { return &row == &rows[SlotOf(row.phase)]; }));
  return rows[SlotOf(phase)];
}

// Plays as many phases of a turn as can follow one another at once. With one phase per frame, a battle would take
// longer at low frame rates. Each action waits for the screen.
void BattleConductor::PlayFrame(float unscaledSeconds) {
  BATTLE_PHASE before{};
  do {
    before = _course.phase;
    Step(std::exchange(unscaledSeconds, 0.0f));
  } while (_stepsOfPhase == 0 && IsWithinTurn(before) && IsWithinTurn(_course.phase));
}

void BattleConductor::Step(float unscaledSeconds) {
  if (!Ending()) PlayPhase();
  _course.playedSeconds += unscaledSeconds;
  if (_course.IsAutoMode()) _course.autoSeconds += unscaledSeconds;
  ObeyRetireRequest();
  if (_course.requestedPhase != BATTLE_PHASE::NONE) BeginRequestedPhase();
}

void BattleConductor::PlayPhase() {
  auto begin = RowOf(_course.phase).begin;
  if (_stepsOfPhase++ > 0)
    _course.tasks.Step();
  else if (begin)
    _course.tasks.Begin(begin(*this));
}

void BattleConductor::ObeyRetireRequest() {
  if (!_wantsToRetire) return;
  unsigned traits = RowOf(_course.phase).traits;
  if (traits & RetireWaits) return;
  if (traits & Performs) ShowCue(cue::Moment{cue::Moment::PERFORMANCE_STOP});
  _course.requestedPhase = BATTLE_PHASE::RETIRE;
}

BattleReport BattleConductor::Report() const { return _endings.Report(); }

bool BattleConductor::IsPauseRefusedIn(BATTLE_PHASE phase) { return RowOf(phase).traits & RefusesPause; }

void BattleConductor::BeginRequestedPhase() {
  _course.phase = std::exchange(_course.requestedPhase, BATTLE_PHASE::NONE);
  _stepsOfPhase = 0;
  _course.tasks.Drop();
}

}  // namespace velden
