// The conductor's hooks into the resume store.
#include "battle/flow/battle_controller.h"
#include "engine/objects/world.h"

namespace velden {

// TODO: ask the store whether it holds a sound record of this play.
bool BattleController::IsExistSafeInterruptionData() const { return false; }

void BattleController::DefaultEnvironmentalSetting() {
  BattleCommon::BattleRandom.InitState(static_cast<int>(World::Current().random.Next()));
  // TODO: begin a record, and save it.
}

// TODO: the three flags, the block, the turn, the memory stone, the mission counters, the generator and the timers.
void BattleController::InterruptionDataEnvironmentalSettingLoad() {}

// TODO: give each unit its record, and pop its IMMEDIATELY passives.
void BattleController::InterruptionDataUnitSettingLoad() {}

// TODO: the stored order, if there is one; the defeated enemies also where there is none (a win at a turn's end).
void BattleController::InterruptionDataTurnLoad() {}

// TODO: InitUnitData, for all units.
void BattleController::InterruptionDataWaveInit() {}

// TODO: fill the record, and save it.
void BattleController::InterruptionDataUpdate() {}

// TODO: append the rows of the two logs.
void BattleController::InterruptionDataTurnUpdate(TURN_TIMING_ID) {}
void BattleController::AddBattleActionLog(BaseBattleUnit&) {}

// TODO: save a settled choice, and give it back after a resume.
void BattleController::InterruptionDataSkillSelectUpdate(BaseBattleUnit&) {}
bool BattleController::CheckInterruptionDataSkillSelect() const { return false; }
void BattleController::InterruptionDataSkillSelectSettingLoad(BaseBattleUnit&) {}

// TODO: the record as it was last stored.
Ref<BattleInterruptionData> BattleController::GetStoredInterruptionData() const { return nullptr; }

// TODO: drop the record, with its file or without.
void BattleController::InterruptionDataDelete() {}
void BattleController::InterruptionDataClear() {}

}  // namespace velden
