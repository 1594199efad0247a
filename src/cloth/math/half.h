#pragma once

#include <bit>
#include <cstdint>

#include "cloth/math/storage.h"

namespace Quarn {

// A half-precision number, kept as its bit pattern.
struct QnHalf {
  int16_t value = 0;

  constexpr QnHalf() = default;
  explicit constexpr QnHalf(int16_t pattern) : value(pattern) {}
  explicit constexpr QnHalf(float f) : value(fromF32(f)) {}

  static constexpr int16_t fromF32(float f);  // cuts off what does not fit, never rounds up
  static constexpr float toF32(int16_t y);
};

struct QnHalf2 {
  int16_t x = 0, y = 0;

  constexpr QnHalf2() = default;
  constexpr QnHalf2(float _x, float _y) : x(QnHalf::fromF32(_x)), y(QnHalf::fromF32(_y)) {}
  explicit constexpr QnHalf2(const QnFloat2& v) : QnHalf2(v.x, v.y) {}
};

struct QnHalf4 {
  int16_t x = 0, y = 0, z = 0, w = 0;

  constexpr QnHalf4() = default;
  constexpr QnHalf4(float _x, float _y, float _z, float _w)
      : x(QnHalf::fromF32(_x)), y(QnHalf::fromF32(_y)), z(QnHalf::fromF32(_z)), w(QnHalf::fromF32(_w)) {}
  explicit constexpr QnHalf4(const QnFloat4& v) : QnHalf4(v.x, v.y, v.z, v.w) {}
};

constexpr int16_t QnHalf::fromF32(float f) {
  const auto bits = std::bit_cast<uint32_t>(f);
  const uint32_t sign = bits >> 16 & 0x8000;
  const uint32_t exponent = bits >> 23 & 0xFF;
  const uint32_t mantissa = bits & 0x7FFFFF;
  uint32_t half = sign | 0x7C00;  // too large, or infinity
  if (exponent < 102) {
    half = 0;
  } else if (exponent <= 112) {
    half = sign | (mantissa | 0x800000) >> (126 - exponent);
  } else if (exponent < 143) {
    half = sign | (exponent - 112) << 10 | mantissa >> 13;
  } else if (exponent == 255 && mantissa != 0) {
    const uint32_t payload = mantissa >> 13;
    half |= payload != 0 ? payload : 1;  // a NaN stays one
  }
  return static_cast<int16_t>(half);
}

constexpr float QnHalf::toF32(int16_t y) {
  const auto half = static_cast<uint16_t>(y);
  const uint32_t sign = static_cast<uint32_t>(half & 0x8000) << 16;
  uint32_t exponent = half >> 10 & 31;
  uint32_t mantissa = half & 1023;
  if (exponent == 31) {
    exponent = 255;
  } else if (exponent != 0) {
    exponent += 112;
  } else if (mantissa != 0) {  // a float has room to normalize it
    const int shift = std::countl_zero(mantissa) - 21;
    exponent = 113 - shift;
    mantissa = mantissa << shift & 1023;
  }
  return std::bit_cast<float>(sign | exponent << 23 | mantissa << 13);
}

}  // namespace Quarn
