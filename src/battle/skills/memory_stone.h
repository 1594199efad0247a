// The player's memory stone, which strengthens one attack.
#pragma once

namespace velden {

// TODO: its gauge, its uses and its execution.
class BattleMemoryStoneEffect {
 public:
  float MemoryStoneBonus = 1;  // multiplies the damage of the player's side
};

}  // namespace velden
