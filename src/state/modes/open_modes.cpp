#include "state/modes/open_modes.h"

#include "basics/define.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster_common.h"
#include "state/modes/tower_schedule.h"

namespace velden {

bool OpenModes::HasArena() {
  return ContentRelease::ContentCheck(Common::Define::BATTLE_ARENA_CONTENT_OPEN_KEY) &&
         BattleArenaCommon::IsOpenBattleArena();
}
bool OpenModes::HasDisaster() {
  return ContentRelease::ContentCheck(Common::Define::DRAGON_HEAVEN_DISASTER_CONTENT_OPEN_KEY) &&
         DodevoDidivaDisasterCommon::IsHeld();
}
bool OpenModes::HasTower() {
  return ContentRelease::ContentCheck(Common::Define::TOWER_CONTENT_OPEN_KEY) &&
         TowerSchedule::IsOpenTowerRaid(/*isDelay=*/true);
}

}  // namespace velden
