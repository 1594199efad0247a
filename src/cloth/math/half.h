#pragma once

#include <bit>
#include <cstdint>

#include "cloth/math/storage.h"

namespace cloth {

// A half-precision number, kept as its bit pattern.
struct Half {
  int16_t value = 0;

  constexpr Half() = default;
  explicit constexpr Half(int16_t pattern) : value(pattern) {}
  explicit constexpr Half(float f) : value(FromFloat(f)) {}

  static constexpr int16_t FromFloat(float f);  // cuts off what does not fit, never rounds up
  static constexpr float ToFloat(int16_t y);
};

struct HalfVector2 {
  int16_t x = 0, y = 0;

  constexpr HalfVector2() = default;
  constexpr HalfVector2(float x, float y) : x(Half::FromFloat(x)), y(Half::FromFloat(y)) {}
  explicit constexpr HalfVector2(const StoredVector2& v) : HalfVector2(v.x, v.y) {}
};

struct HalfVector4 {
  int16_t x = 0, y = 0, z = 0, w = 0;

  constexpr HalfVector4() = default;
  constexpr HalfVector4(float x, float y, float z, float w)
      : x(Half::FromFloat(x)), y(Half::FromFloat(y)), z(Half::FromFloat(z)), w(Half::FromFloat(w)) {}
  explicit constexpr HalfVector4(const StoredVector4& v) : HalfVector4(v.x, v.y, v.z, v.w) {}
};

constexpr int16_t Half::FromFloat(float f) {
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

constexpr float Half::ToFloat(int16_t y) {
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

}  // namespace cloth
