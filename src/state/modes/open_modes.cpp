#include "state/modes/open_modes.h"

#include "basics/define.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/tower_schedule.h"

namespace velden {

bool OpenModes::HasArena() {
  return ContentRelease::IsOpen(Common::Define::BATTLE_ARENA_CONTENT_OPEN_KEY) && BattleArenaCommon::IsHeld();
}
bool OpenModes::HasDisaster() {
  return ContentRelease::IsOpen(Common::Define::DISASTER_CONTENT_OPEN_KEY) && Disaster::IsHeld();
}
bool OpenModes::HasTower() {
  return ContentRelease::IsOpen(Common::Define::TOWER_CONTENT_OPEN_KEY) &&
         TowerSchedule::IsTowerOpen(/*alsoForResults=*/true);
}

}  // namespace velden
