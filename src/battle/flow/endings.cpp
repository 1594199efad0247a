// How a battle is decided, and the phases from there to the word to the servers.
#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "api/tower/raid.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "combat/rules/block_controller.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/units/battle_unit_controller.h"
#include "master/enums/quests.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

void RemoveAllAnomalies() {
  for (BaseBattleUnit* unit : BattleCommon::UnitController->AllUnitList) unit->AnomalyState.Remove();
}

}  // namespace

BATTLE_PHASE BattleController::CheckBattleEndRequest() const {
  using enum BATTLE_PHASE;
  if (BattleCommon::BlockController->IsLastBlock() && BattleJudgeController::GetIsWin())
    return GetDecidingEnemy().IsDodevoDidivaVictoryProduct() ? CLEAR_DRAGON_HEAVEN_DEFEAT_ACTION : CLEAR_DEAD_ACTION;
  if (BattleJudgeController::GetIsLose()) return _isRaid ? RAID_FAIL : FAIL;
  return NONE;
}

bool BattleController::RequestEnd() {
  BATTLE_PHASE end = CheckBattleEndRequest();
  if (end != BATTLE_PHASE::NONE) RequestPhase(end);
  return end != BATTLE_PHASE::NONE;
}

void BattleController::RequestEndOr(BATTLE_PHASE phase) {
  if (!RequestEnd()) RequestPhase(phase);
}

bool BattleController::CheckWaveClear() {
  return !BattleCommon::BlockController->IsLastBlock() && BattleJudgeController::GetIsWin();
}

BaseBattleUnit& BattleController::GetDecidingEnemy() const {
  BaseBattleUnit* boss = BattleBlockController::GetBossUnit();
  if (boss && _questManager->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return *boss;
  return *Units().GetLastDeadEnemy();
}

void BattleController::AddQuestDefeatEnemyInfo() {
  auto defeated = List<Ref<CommonQuestEnemyInfo>>::Empty();
  for (UnitEnemy* enemy : Units().EnemyList)
    if (enemy->IsDead()) defeated.Add(New<CommonQuestEnemyInfo>(enemy->IsMonsterOnly() ? 1u : 2u, enemy->EnemyId));
  if (defeated.Count() == 0) return;
  const String& blockId = _questManager->BlockList[BattleCommon::BlockController->BlockNo - 1]->MasterBattleBlockId;
  _questManager->QuestDefeatEnemyInfoList.Add(New<CommonQuestDefeatEnemyInfo>(blockId, defeated.ToArray()));
}

// ---- a win

void BattleController::BeginVictory() {
  RemoveAllAnomalies();
  // A battle that is won before its first action after a resume was stored with these rows.
  if (!_isInterruptionOneTime) InterruptionDataTurnUpdate(TURN_TIMING_ID::WAVE_END);
}

void BattleController::SetSceneWin() {
  ShowCue(cue::Shot{_isRaid ? SCENE_TYPE::RAID_WIN : SCENE_TYPE::WIN});
  Show(cue::Moment::PARTY_WINS);
  RequestPhase(BATTLE_PHASE::CLEAR);
}

void BattleController::PhaseClearDeadAction() {
  if (PhaseRno == 0) {
    _isLastBlockUnlisted = true;
    BaseBattleUnit* last = Units().GetLastDeadEnemy();
    Show(cue::Moment::ENEMIES_DOWN, last->IsVanish() ? nullptr : last);
    if (!last->IsVanish()) ShowCue(cue::Shot{SCENE_TYPE::ENEMY_ALL_DEAD, last->PosNo});
    BeginVictory();
    if (IsTutorial()) TutorialManager->ClearDeadActionEvent();
    ++PhaseRno;
  }
  if (IsTutorial() && !TutorialManager->ClearDeadActionCheckEndEvent()) return;
  if (!IsBusy(Lane::SHOT)) SetSceneWin();
}

// The servers are not told of the enemies that are defeated this way.
void BattleController::PhaseClearDragonHeavenDefeatAction() {
  if (PhaseRno == 0) {
    BaseBattleUnit* boss = BattleBlockController::GetBossUnit();
    Show(cue::Moment::BOSS_DEFEAT, boss ? boss : &GetDecidingEnemy());
    BeginVictory();
    ++PhaseRno;
  }
  if (IsBusy(Lane::TIMELINE, Lane::BANNER)) return;
  Show(cue::Moment::MESSAGE_END);
  SetSceneWin();
}

void BattleController::PhaseClear() {
  switch (PhaseRno) {
    case 0:
      if (IsBusy(Lane::SHOT)) return;
      Show(cue::Moment::QUEST_CLEAR);
      Missions().LocalIsClear = true;
      break;
    case 1:
      if (IsBusy(Lane::BANNER)) return;
      _questManager->PlayerList.Clear();
      for (UnitPlayer* unit : Units().PlayerList) _questManager->PlayerList.Add(unit->UnitNo);
      if (_questManager->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST)
        _questManager->UpdateArenaMissionSuccess(Missions());
      else
        _questManager->UpdateQuestMissionSuccess(Missions());
      if (!IsTutorial()) SetBattleEndRequest();
      // Only after the last save: a battle resumed from it is won again, and lists them then.
      if (_isLastBlockUnlisted) AddQuestDefeatEnemyInfo();
      if (IsTutorial()) TutorialManager->ClearEvent();
      break;
    default:
      return;
  }
  ++PhaseRno;
}

// ---- a retire, and the defeats

void BattleController::SetupLoseCam(const BaseBattleUnit* lastDead) {
  Show(cue::Moment::LOSE_POSE, lastDead);
  ShowCue(cue::Shot{SCENE_TYPE::LOSE});
}

void BattleController::PhaseRetire() {
  if (PhaseRno == 0) {
    Show(cue::Moment::RETIRING);
    SetupLoseCam(nullptr);
    ++PhaseRno;
  }
  if (IsBusy(Lane::SHOT)) return;
  Show(cue::Moment::QUEST_FAILED);
  SetEnding({.retireId = QuestRequest::RETIRE_TYPE_ID::RETIRE});
}

void BattleController::PhaseFail() {
  switch (PhaseRno) {
    case 0: {
      BaseBattleUnit* last = Units().GetLastDeadPlayer();
      Show(cue::Moment::PARTY_DOWN, last);
      ShowCue(cue::RiderVoice{last, cue::RiderVoice::ALL_DOWN});
      ShowCue(cue::Shot{SCENE_TYPE::PLAYER_ALL_DEAD, last->PosNo});
      RemoveAllAnomalies();
      break;
    }
    case 1:
      if (IsBusy(Lane::SHOT)) return;
      SetupLoseCam(Units().GetLastDeadPlayer());
      break;
    default:
      ReportDefeat(QuestRequest::RETIRE_TYPE_ID::ALL_DEAD);
      return;
  }
  ++PhaseRno;
}

void BattleController::PhaseFailTurnOver() {
  if (PhaseRno == 0) {
    Show(cue::Moment::TIME_UP);
    SetupLoseCam(nullptr);
    ++PhaseRno;
  }
  ReportDefeat(QuestRequest::RETIRE_TYPE_ID::TURN_OVER);
}

// A lost quest is retired from. A lost raid has still done its damage, and ends as a won one does.
void BattleController::ReportDefeat(QuestRequest::RETIRE_TYPE_ID reason) {
  if (IsBusy(Lane::SHOT)) return;
  if (!_isRaid) {
    Show(cue::Moment::QUEST_FAILED);
    SetEnding({.retireId = reason});
    return;
  }
  if (TowerCommon::state->RaidBattleType == EnumRaidBattleType::RAID_BATTLE) {
    if (!std::exchange(_at.isSmokeShown, true)) Show(cue::Moment::RAID_SMOKE);
    if (IsBusy(Lane::BANNER)) return;
    Show(cue::Moment::RAID_SMOKE_STAYS);
  }
  SetBattleEndRequest(/*isUseScreenShot=*/false);
}

// ---- the word to the servers

void BattleController::SetupPlayStyleOnce() {
  if (Missions().LocalPlayStyle == PLAY_STYLE::NONE) Missions().SetupPlayStyle(_settings.AutoType, &QuestManager());
}

void BattleController::SetBattleEndRequest(bool isUseScreenShot) { SetEnding({.isUseScreenShot = isUseScreenShot}); }

// A retire breaks an action off. Where the servers don't hear of it, the battle goes on from that action's beginning.
void BattleController::SetEnding(const BattleEnding& ending) {
  SetupPlayStyleOnce();
  InterruptionDataUpdate(/*isSaved=*/ending.retireId != QuestRequest::RETIRE_TYPE_ID::RETIRE);
  _ending = ending;
  if (IsTutorial()) TutorialManager->ReleaseTouches();
}

BattleReport BattleController::Report() const {
  const BattleMissionController& missions = Missions();
  auto listed = [](const auto& counts) { return std::vector(counts.begin(), counts.end()); };
  return {
      BattleReport::Counters{static_cast<std::uint32_t>(missions.LocalPlayStyle), missions.TotalDamageNum,
                             listed(missions.TotalUnitDamageNumArray), listed(missions.TotalUnitAnomalyDamageNumArray)},
      GetStoredInterruptionData()};
}

}  // namespace velden
