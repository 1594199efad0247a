// Counts the turns of a battle.
#pragma once

namespace velden {

// TODO: begin and advance them.
class BattleTurnController {
 public:
  int Turn = 1;
  int BlockTurn = 1;  // within the wave
};

}  // namespace velden
