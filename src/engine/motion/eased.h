#pragma once
#include <algorithm>
#include <concepts>

namespace velden {

// How far along something is that starts and ends softly, by the part of its time that has passed.
template <std::floating_point T>
constexpr T Eased(T part) {
  part = std::clamp<T>(part, 0, 1);
  return part * part * (3 - 2 * part);
}

}  // namespace velden
