// Which modes the player can enter: held now, if only for their results, and released for him.
#pragma once

namespace velden {

struct OpenModes {
  static bool HasArena();
  static bool HasDisaster();
  static bool HasTower();
};

}  // namespace velden
