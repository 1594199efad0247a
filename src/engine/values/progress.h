// How far something is towards its goal. Beyond the goal it still counts as done, and is shown as the goal: "3/3".
#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/values/string.h"

namespace velden {

struct Progress {
  std::uint32_t now = 0, goal = 0;

  constexpr bool IsDone() const { return now >= goal; }
  constexpr std::uint32_t Shown() const { return std::min(now, goal); }
  constexpr std::uint32_t Remaining() const { return goal - Shown(); }
  String Text() const { return Format("{0}/{1}", Shown(), goal); }
};

}  // namespace velden
