// The game-wide state: what the client knows of its servers and of the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct VeldenState {
  bool IsMasterError = false;  // damaged master data; the loading screen tells the player
};

struct VeldenManager {
  static VeldenState& State();
  static bool& IsMasterError() { return State().IsMasterError; }
};

}  // namespace velden
