// Which modes the player can enter: those released for him that are running now or still show their results, and a
// disaster from its announcement on.
#pragma once

namespace velden {

struct OpenModes {
  static bool HasArena();
  static bool HasDisaster();
  static bool HasTower();
};

}  // namespace velden
