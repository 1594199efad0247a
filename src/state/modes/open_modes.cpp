#include "state/modes/open_modes.h"

#include "basics/define.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/tower_schedule.h"

namespace velden {

bool OpenModes::HasArena() {
  return ContentRelease::IsOpen(Common::Define::BattleArenaContentOpenKey) && BattleArenaCommon::IsHeld();
}
bool OpenModes::HasDisaster() {
  return ContentRelease::IsOpen(Common::Define::DisasterContentOpenKey) && Disaster::IsHeld();
}
bool OpenModes::HasTower() {
  return ContentRelease::IsOpen(Common::Define::TowerContentOpenKey) &&
         TowerSchedule::IsTowerOpen(/*alsoForResults=*/true);
}

}  // namespace velden
