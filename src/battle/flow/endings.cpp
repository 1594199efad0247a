#include "battle/flow/endings.h"

#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_tutorial.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "combat/units/battle_units.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

void RemoveAllAnomalies(const UnitList& units) {
  for (BaseBattleUnit* unit : units) unit->AnomalyState.Remove();
}

}  // namespace

// ---- a win

void BattleEndings::BeginVictory() {
  RemoveAllAnomalies(AllUnits());
  // A battle that was won when it was stored has this row in its log already.
  if (!_saving.isFreshlyResumed) _saving.LogTurn(TURN_TIMING_ID::WAVE_END);
}

void BattleEndings::ShowWin() {
  ShowCue(cue::Shot{_course.isRaid ? SHOT_TYPE::RAID_WIN : SHOT_TYPE::WIN});
  ShowMoment(cue::Moment::PARTY_WINS);
  RequestPhase(BATTLE_PHASE::CLEAR);
}

BattleTask BattleEndings::PlayLastFall() {
  _isLastWaveUnlisted = true;
  BaseBattleUnit* last = Units().GetLastDeadEnemy();
  ShowMoment(cue::Moment::ENEMIES_DOWN, last->HasVanished() ? nullptr : last);
  if (!last->HasVanished()) ShowCue(cue::Shot{SHOT_TYPE::ENEMY_ALL_DEAD, last->PosNo});
  BeginVictory();
  if (_course.tutorial) _course.tutorial->ExplainVictory();
  while (_course.tutorial && _course.tutorial->IsExplainingVictory()) co_await NextStep();
  co_await Idle(Lane::SHOT);
  ShowWin();
}

// The servers are not told of the enemies that are defeated this way.
BattleTask BattleEndings::PlayDisasterBossDefeat() {
  BaseBattleUnit* boss = Units().GetBossUnit();
  ShowMoment(cue::Moment::BOSS_DEFEAT, boss ? boss : &DecidingEnemy());
  BeginVictory();
  co_await Idle(Lane::TIMELINE, Lane::BANNER);
  ShowMoment(cue::Moment::MESSAGE_END);
  ShowWin();
}

BattleTask BattleEndings::PlayClear() {
  co_await Idle(Lane::SHOT);
  ShowMoment(cue::Moment::QUEST_CLEAR);
  Missions().IsCleared = true;
  co_await Ended(Lane::BANNER);
  if (_course.quest->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST)
    _course.quest->JudgeArenaMissions(Missions());
  else
    _course.quest->JudgeMissions(Missions());
  if (!_course.tutorial) SetEnding({.takesScreenshot = true});
  if (_course.tutorial) _course.tutorial->ReportWin();
}

// ---- a retire, and the defeats

void BattleEndings::ShowDefeat(const BaseBattleUnit* lastDead) {
  ShowMoment(cue::Moment::LOSE_POSE, lastDead);
  ShowCue(cue::Shot{SHOT_TYPE::LOSE});
}

BattleTask BattleEndings::Retire() {
  ShowMoment(cue::Moment::RETIRING);
  ShowDefeat(nullptr);
  co_await Idle(Lane::SHOT);
  ShowMoment(cue::Moment::QUEST_FAILED);
  SetEnding({.retireId = RetireReason::RETIRE});
}

BattleTask BattleEndings::PlayDefeat() {
  BaseBattleUnit* last = Units().GetLastDeadPlayer();
  ShowMoment(cue::Moment::PARTY_DOWN, last);
  ShowCue(cue::RiderVoice{last, cue::RiderVoice::ALL_DOWN});
  ShowCue(cue::Shot{SHOT_TYPE::PLAYER_ALL_DEAD, last->PosNo});
  RemoveAllAnomalies(AllUnits());
  co_await Ended(Lane::SHOT);
  ShowDefeat(last);
  co_await ReportDefeat(RetireReason::ALL_DEAD);
}

BattleTask BattleEndings::PlayDefeatByTurns() {
  ShowMoment(cue::Moment::TIME_UP);
  ShowDefeat(nullptr);
  co_await ReportDefeat(RetireReason::OUT_OF_TURNS);
}

// A lost quest ends as a retire. A lost raid has still done its damage, and ends like a won one.
BattleTask BattleEndings::ReportDefeat(RetireReason reason) {
  co_await Idle(Lane::SHOT);
  if (!_course.isRaid) {
    ShowMoment(cue::Moment::QUEST_FAILED);
    SetEnding({.retireId = reason});
    co_return;
  }
  if (_course.quest->GetBattleCategory() == QuestManager::BATTLE_CATEGORY::RAID_BATTLE) {
    ShowMoment(cue::Moment::RAID_SMOKE);
    co_await Idle(Lane::BANNER);
    ShowMoment(cue::Moment::RAID_SMOKE_STAYS);
  }
  SetEnding({});
}

// ---- what the servers are told

// A retire breaks off an action. If the servers don't hear of it, the battle resumes at that action's beginning.
void BattleEndings::SetEnding(const BattleEnding& ending) {
  Missions().SetupPlayStyle(_course.settings.AutoType, &*_course.quest);
  _saving.Save(/*writesFile=*/ending.retireId != RetireReason::RETIRE);
  // Only after saving: a battle that is resumed from that file is won again, and lists them then.
  if (_isLastWaveUnlisted) _waves.ListDefeatedEnemies();
  _ending = ending;
  if (_course.tutorial) _course.tutorial->ReleaseTouches();
}

BattleReport BattleEndings::Report() const { return {_saving.StoredData(), _course.defeatedEnemies}; }

}  // namespace velden
