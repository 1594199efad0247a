// The player's memory stone, which strengthens one attack.
#pragma once

namespace velden {

// TODO: its gauge, its uses and its execution.
class BattleMemoryStoneEffect {
 public:
  float MemoryStoneBonus = 1;  // multiplies the damage of the player's side

  void Setup() {}
};

struct BattleMemoryStoneEffectProcess {
  static void MemoryStoneRemove(BattleMemoryStoneEffect&) {}  // TODO: take the bonus of this action away.
};

}  // namespace velden
