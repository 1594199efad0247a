// The battle's own random numbers. The generator's four words are stored with the battle, so the number and order of
// draws are part of the rules. Never draw twice in one expression: the compiler chooses which comes first.
#pragma once
#include "engine/objects/random.h"

namespace velden {

// Lets a test dictate each draw.
struct DrawScript {
  virtual ~DrawScript() = default;
  virtual float Next(float min, float max) = 0;  // may return either bound
};

class BattleRandomGenerator {
 public:
  void InitState(int seed) { _own.Seed(static_cast<std::uint32_t>(seed)); }
  void RestoreState(int s0, int s1, int s2, int s3);
  const std::array<std::uint32_t, 4>& RandomState() const { return _own.state; }

  int DrawInt(int min, int max);          // always below max
  float DrawFloat();                      // 0 to 1, both included
  float DrawFloat(float min, float max);  // both included

  DrawScript* script = nullptr;
  Random* worldRandom = nullptr;  // only in a tutorial's battle, which draws from the world's generator

 private:
  Random& Source() { return worldRandom ? *worldRandom : _own; }

  Random _own;
};

}  // namespace velden
