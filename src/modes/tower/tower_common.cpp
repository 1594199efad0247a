#include "modes/tower/tower_common.h"

namespace velden {

// Its calls and its table bring the dates; no tower is known before.
bool TowerCommon::IsOpenTowerRaid(bool) { return false; }

}  // namespace velden
