#pragma once
#include <algorithm>
#include <concepts>

namespace velden {

// The progress, from 0 to 1, of a change that starts and ends softly. `part` is the part of its time that has passed.
template <std::floating_point T>
constexpr T Eased(T part) {
  part = std::clamp<T>(part, 0, 1);
  return part * part * (3 - 2 * part);
}

}  // namespace velden
