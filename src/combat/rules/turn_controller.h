// Counts the turns of a battle.
#pragma once

namespace velden {

class BattleTurnController {
 public:
  int Turn = 1;       // across all waves
  int BlockTurn = 1;  // within the wave

  void NextTurn() {
    ++Turn;
    ++BlockTurn;
  }
  void ResetBlockTurn() { BlockTurn = 1; }
};

}  // namespace velden
