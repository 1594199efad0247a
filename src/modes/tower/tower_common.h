// The rules of the tower that other screens ask for.
#pragma once

namespace velden {

struct TowerCommon {
  static bool IsOpenTowerRaid(bool isDelay);  // `isDelay`: also while only its results can be seen
};

}  // namespace velden
