// Counts the turns of a battle.
#pragma once

namespace velden {

class BattleTurnCounter {
 public:
  int Turn = 1;        // across all waves
  int TurnOfWave = 1;  // within the wave

  void GoToNextTurn() {
    ++Turn;
    ++TurnOfWave;
  }
  void RestartWaveTurns() { TurnOfWave = 1; }
};

}  // namespace velden
