// What the resume record holds for the servers: the two logs, the mission counters and the defeated enemies.
#pragma once
#include "combat/core/kinds.h"
#include "storage/records/battle_interruption.h"

namespace velden {

class BaseBattleUnit;
struct Battle;
struct CommonDefeatedWave;
struct MissionCounters;

// Adds a row about the skill that the unit has chosen.
void AddActionLog(BattleInterruptionLog& log, const BaseBattleUnit& actingUnit, AUTO_TYPE autoType);
// Adds a row about each unit.
void AddTurnLog(BattleInterruptionLog& log, const Battle& battle, TURN_TIMING_ID turnTimingId);

void StoreCounters(BattleInterruptionMission& record, const MissionCounters& counters);
void RestoreCounters(MissionCounters& counters, const BattleInterruptionMission& record);

List<Ref<BattleInterruptionDefeatedWave>> ToStoredDefeats(const List<Ref<CommonDefeatedWave>>& waves);
List<Ref<CommonDefeatedWave>> ToQuestDefeats(const List<Ref<BattleInterruptionDefeatedWave>>& waves);

}  // namespace velden
