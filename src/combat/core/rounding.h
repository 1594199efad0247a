// How the battle's floats become whole numbers. All of these stop at the limits of an int, and turn NaN into 0.
#pragma once
#include <cmath>
#include <cstdint>
#include <limits>

namespace velden {

// Amounts are ten-thousandths: 15000 is the rate 1.5.
constexpr float RateOf(std::int64_t amount) { return static_cast<float>(amount) / 10000.0f; }

constexpr int RoundTowardZero(double value) {
  if (value >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
  if (value <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
  return value == value ? static_cast<int>(value) : 0;
}
inline int RoundUp(float value) { return RoundTowardZero(std::ceil(value)); }
inline int RoundHalfToEven(float value) { return RoundTowardZero(std::nearbyint(value)); }

// For SP costs: rounds to one decimal, halves away from zero, then down. 28.96 gives 29, 28.94 gives 28.
inline int RoundToTenthThenDown(float value) {
  return RoundTowardZero(std::floor(std::round(static_cast<double>(value) * 10.0) / 10.0));
}

}  // namespace velden
