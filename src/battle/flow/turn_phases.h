// The phases of a turn: all except those in which a battle begins, changes its wave or ends.
#pragma once
#include "battle/flow/battle_phase.h"

namespace velden {

inline bool IsWithinTurn(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  return (phase >= TURN_START && phase <= TURN_END && phase != TURNS_OVER) || phase == RAID_TURN_START;
}

}  // namespace velden
