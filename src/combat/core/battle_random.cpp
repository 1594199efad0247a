#include "combat/core/battle_random.h"

#include <algorithm>

namespace velden {

void BattleRandomGenerator::RestoreState(int s0, int s1, int s2, int s3) {
  _own.state = {static_cast<std::uint32_t>(s0), static_cast<std::uint32_t>(s1), static_cast<std::uint32_t>(s2),
                static_cast<std::uint32_t>(s3)};
}

int BattleRandomGenerator::DrawInt(int min, int max) {
  if (script) return static_cast<int>(script->Next(static_cast<float>(min), static_cast<float>(max - 1)));
  return Source().Range(min, max);
}

float BattleRandomGenerator::DrawFloat() { return script ? script->Next(0, 1) : Source().Fraction(); }

float BattleRandomGenerator::DrawFloat(float min, float max) {
  if (script) return script->Next(min, max);
  return std::min(Source().Range(min, max), std::max(min, max));  // rounding may carry the highest draw past its bound
}

}  // namespace velden
