// The logs of a battle that was won or given up.
#include "api/quest/arena_battle.h"
#include "api/quest/battle_logs.h"
#include "api/quest/play_logs.h"
#include "basics/id.h"
#include "combat/battle.h"
#include "combat/logs/battle_log_parts.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

constexpr auto NoStyle = static_cast<std::uint32_t>(PLAY_STYLE::NONE);

Ref<CommonQuestEndLogData> LogWithoutBattle() {
  const String none = NoId;
  CommonQuestEndActionLog action{
      .MasterRiderId = none, .EnemyId = none, .UnitName = none, .MasterTavrinId = none, .MasterSkillId = none};
  CommonQuestEndTurnLog turn{.MasterRiderId = none, .MasterTavrinId = none, .UnitName = none, .EnemyId = none};
  return New<CommonQuestEndLogData>(CommonQuestEndLogData{.ActionLogListArray = {New<CommonQuestEndActionLog>(action)},
                                                          .TurnLogListArray = {New<CommonQuestEndTurnLog>(turn)},
                                                          .PlayStyle = NoStyle});
}

const DoorWay questEndLog(QuestEndLog, [](const BattleReport& battle) {
  if (!battle.resume) return LogWithoutBattle();
  auto log = ClosingLog<CommonQuestEndLogData>(battle);
  log->IsAutoLap = IsLapRunning();
  log->ClearTurn = battle.resume->Turn;
  log->ClearTime = WholeSeconds(battle.resume->PlayedSeconds);
  if (log->IsAutoLap) {
    LapTally tally;
    tally.Load();
    log->AutoLapCount = tally.LapCount;
  }
  log->ActionLogListArray = battle.resume->BattleLog->ActionLogList.ToArray();
  log->TurnLogListArray = battle.resume->BattleLog->TurnLogList.ToArray();
  return log;
});

const DoorWay questRetireLog(QuestRetireLog, [](RetireReason reason, const BattleReport& battle) {
  auto log = ClosingLog<CommonQuestRetireLogData>(battle);
  log->IsAutoLap = IsOfLap(static_cast<PLAY_STYLE>(log->PlayStyle));  // the laps have ended with the defeat
  log->RetireType = static_cast<std::uint32_t>(reason);
  if (battle.resume) {
    log->RetireTurn = battle.resume->Turn;
    log->RetireTime = WholeSeconds(battle.resume->PlayedSeconds);
  }
  return log;
});

const DoorWay arenaMeasures(ArenaMeasures, [] {
  const Battle* battle = BattleCommon::Battle;
  Ptr<QuestManager> quest = QuestManager::Current();
  if (!battle || !quest || quest->QuestCategory != EnumQuestCategory::BATTLE_ARENA_QUEST)
    return New<CommonBattleArenaMeasures>(Array<bool>::OfLength(5));
  const BattleMissions& missions = battle->missions;
  auto data = New<CommonBattleArenaMeasures>();
  data->DamageTaken = missions.TotalDamageTaken;
  using Units = BattleUnits;
  for (int unitNo = 0; unitNo < Units::FirstEnemyNo; ++unitNo) data->Damage += missions.DamageDealt[unitNo];
  for (int enemyNo = Units::FirstEnemyNo; enemyNo < Units::FirstFriendNo; ++enemyNo)
    data->Damage += missions.EffectDamageTaken[enemyNo];
  auto cleared = List<bool>::Empty();
  for (auto& line : quest->ArenaMissionLines) cleared.Add(line->IsClear());
  if (cleared.Count()) data->MissionClearArray = cleared.ToArray();
  return data;
});

}  // namespace

}  // namespace velden
