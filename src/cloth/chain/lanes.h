#pragma once

#include <array>
#include <cstdint>

#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace cloth {

// What is computed for four chains side by side, one in each lane. Each lane gives the same result as a single float,
// so it doesn't matter which chains are combined.
using FourFloats = float __attribute__((vector_size(16)));
using FourFlags = int32_t __attribute__((vector_size(16)));
constexpr int LaneCount = 4;

inline FourFloats InEachLane(float v) { return FourFloats{} + v; }
inline FourFloats Sqrt(FourFloats v) { return __builtin_elementwise_sqrt(v); }
inline bool Any(FourFlags mask) { return __builtin_reduce_or(mask) != 0; }

struct FourVectors {
  FourFloats x, y, z;

  friend FourVectors operator+(const FourVectors& a, const FourVectors& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend FourVectors operator-(const FourVectors& a, const FourVectors& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend FourVectors operator*(const FourVectors& a, FourFloats s) { return {a.x * s, a.y * s, a.z * s}; }
  friend FourVectors operator*(const FourVectors& a, float s) { return a * InEachLane(s); }
  friend FourVectors operator/(const FourVectors& a, FourFloats s) { return {a.x / s, a.y / s, a.z / s}; }
  friend FourVectors operator/(const FourVectors& a, float s) { return a / InEachLane(s); }
  FourVectors& operator+=(const FourVectors& b) { return *this = *this + b; }
  FourVectors& operator-=(const FourVectors& b) { return *this = *this - b; }

  FourFloats Dot(const FourVectors& s) const { return x * s.x + y * s.y + z * s.z; }
  FourVectors Cross(const FourVectors& t) const { return {y * t.z - z * t.y, z * t.x - x * t.z, x * t.y - y * t.x}; }
  FourFloats Length() const { return Sqrt(Dot(*this)); }
  FourVectors Normalized() const {
    const FourFloats length = Length();
    return *this * (length < Math::SmallestFloat ? InEachLane(1) : 1.0f / length);
  }
  FourVectors NormalizedOrUp() const { return FourVectors{x, y + 0.00001f, z}.Normalized(); }
};

inline FourVectors InEachLane(const Vector3& v) { return {InEachLane(v.x), InEachLane(v.y), InEachLane(v.z)}; }

// Four vectors of four floats, one from each chain. Gather transposes them, so that each register holds one component,
// and Scatter transposes them back.
struct FourRows {
  FourVectors v;
  FourFloats w;

  static FourRows Gather(const std::array<const float*, LaneCount>& rows) {
    const FourFloats a = Load(rows[0]), b = Load(rows[1]), c = Load(rows[2]), d = Load(rows[3]);
    const FourFloats ab = __builtin_shufflevector(a, b, 0, 4, 1, 5), cd = __builtin_shufflevector(c, d, 0, 4, 1, 5);
    const FourFloats abz = __builtin_shufflevector(a, b, 2, 6, 3, 7), cdz = __builtin_shufflevector(c, d, 2, 6, 3, 7);
    return {{__builtin_shufflevector(ab, cd, 0, 1, 4, 5), __builtin_shufflevector(ab, cd, 2, 3, 6, 7),
             __builtin_shufflevector(abz, cdz, 0, 1, 4, 5)},
            __builtin_shufflevector(abz, cdz, 2, 3, 6, 7)};
  }
  void Scatter(const std::array<float*, LaneCount>& rows) const {
    const FourFloats xy = __builtin_shufflevector(v.x, v.y, 0, 4, 1, 5),
                     zw = __builtin_shufflevector(v.z, w, 0, 4, 1, 5);
    const FourFloats xy2 = __builtin_shufflevector(v.x, v.y, 2, 6, 3, 7),
                     zw2 = __builtin_shufflevector(v.z, w, 2, 6, 3, 7);
    Store(rows[0], __builtin_shufflevector(xy, zw, 0, 1, 4, 5));
    Store(rows[1], __builtin_shufflevector(xy, zw, 2, 3, 6, 7));
    Store(rows[2], __builtin_shufflevector(xy2, zw2, 0, 1, 4, 5));
    Store(rows[3], __builtin_shufflevector(xy2, zw2, 2, 3, 6, 7));
  }

 private:
  static FourFloats Load(const float* row) {
    FourFloats value;
    __builtin_memcpy(&value, row, sizeof value);
    return value;
  }
  static void Store(float* row, FourFloats value) { __builtin_memcpy(row, &value, sizeof value); }
};

inline FourVectors Choose(FourFlags mask, const FourVectors& a, const FourVectors& b) {
  return {mask ? a.x : b.x, mask ? a.y : b.y, mask ? a.z : b.z};
}

// The axes of four matrices, without their positions.
struct FourFrames {
  FourVectors x, y, z;

  FourVectors Rotate(const FourVectors& v) const { return x * v.x + y * v.y + z * v.z; }
  friend FourFrames operator*(const FourFrames& a, const FourFrames& b) {
    return {b.Rotate(a.x), b.Rotate(a.y), b.Rotate(a.z)};
  }
  FourFrames Normalized() const { return {x.Normalized(), y.Normalized(), z.Normalized()}; }
};

inline FourFrames Choose(FourFlags mask, const FourFrames& a, const FourFrames& b) {
  return {Choose(mask, a.x, b.x), Choose(mask, a.y, b.y), Choose(mask, a.z, b.z)};
}

struct FourQuaternions {
  FourVectors v;
  FourFloats w;

  // Does the same as Quaternion::SetShortestTurn.
  static FourQuaternions ShortestTurn(const FourVectors& v0, const FourVectors& v1);
  FourFrames ToFrame() const {
    const FourFloats x2 = v.x + v.x, y2 = v.y + v.y, z2 = v.z + v.z;
    return {{1.0f - (v.y * y2 + v.z * z2), v.x * y2 + w * z2, v.x * z2 - w * y2},
            {v.x * y2 - w * z2, 1.0f - (v.x * x2 + v.z * z2), v.y * z2 + w * x2},
            {v.x * z2 + w * y2, v.y * z2 - w * x2, 1.0f - (v.x * x2 + v.y * y2)}};
  }

 private:
  void TurnBack(FourFlags opposite, const FourVectors& v0, const FourVectors& v1);
};

inline FourQuaternions FourQuaternions::ShortestTurn(const FourVectors& v0, const FourVectors& v1) {
  const FourFloats d = v0.Dot(v1);
  const FourFloats s = Sqrt((d + 1.0f) * 2.0f);
  FourQuaternions arc = {v0.Cross(v1) * (1.0f / s), s * 0.5f};
  const FourFlags opposite = d < -0.999f;
  if (Any(opposite)) arc.TurnBack(opposite, v0, v1);
  return arc;
}

}  // namespace cloth
