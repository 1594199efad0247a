// Random numbers. The same state of four words gives the same sequence.
#pragma once
#include <array>
#include <cstdint>

namespace velden {

class Random {
 public:
  std::array<std::uint32_t, 4> state{0x3C6EF372, 0xA54FF53A, 0x510E527F, 0x9B05688C};

  void Seed(std::uint32_t seed) {
    for (auto& word : state) word = seed = seed * 1812433253u + 1;
  }
  std::uint32_t Next() {
    std::uint32_t t = state[0] ^ (state[0] << 11);
    state = {state[1], state[2], state[3], state[3] ^ (state[3] >> 19) ^ t ^ (t >> 8)};
    return state[3];
  }
  std::int32_t Range(std::int32_t from, std::int32_t to) {  // `to` itself never comes, unless both are the same
    if (from == to) return from;
    std::uint32_t span = static_cast<std::uint32_t>(to) - static_cast<std::uint32_t>(from);
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(from) + Next() % span);
  }
  float Fraction() { return static_cast<float>(Next() & 0x7FFFFF) / 0x7FFFFF; }  // 0 to 1, both included
  float Range(float from, float to) { return from + (to - from) * Fraction(); }
};

}  // namespace velden
