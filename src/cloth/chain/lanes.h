#pragma once

#include <array>
#include <cstdint>

#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace Quarn {

// Four numbers of four chains that are worked side by side. Every lane is computed as a single float would be, so the
// result does not depend on the company that a chain has.
using Lane = float __attribute__((vector_size(16)));
using LaneMask = int32_t __attribute__((vector_size(16)));
constexpr int LaneNum = 4;

inline Lane lanes(float v) { return Lane{} + v; }
inline Lane sqrt(Lane v) { return __builtin_elementwise_sqrt(v); }
inline bool any(LaneMask mask) { return __builtin_reduce_or(mask) != 0; }

struct Lane3 {
  Lane x, y, z;

  friend Lane3 operator+(const Lane3& a, const Lane3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Lane3 operator-(const Lane3& a, const Lane3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Lane3 operator*(const Lane3& a, Lane s) { return {a.x * s, a.y * s, a.z * s}; }
  friend Lane3 operator*(const Lane3& a, float s) { return a * lanes(s); }
  friend Lane3 operator/(const Lane3& a, Lane s) { return {a.x / s, a.y / s, a.z / s}; }
  friend Lane3 operator/(const Lane3& a, float s) { return a / lanes(s); }
  Lane3& operator+=(const Lane3& b) { return *this = *this + b; }
  Lane3& operator-=(const Lane3& b) { return *this = *this - b; }

  Lane innerProduct(const Lane3& s) const { return x * s.x + y * s.y + z * s.z; }
  Lane3 crossProduct(const Lane3& t) const { return {y * t.z - z * t.y, z * t.x - x * t.z, x * t.y - y * t.x}; }
  Lane length() const { return sqrt(innerProduct(*this)); }
  Lane3 normalize() const {
    const Lane len = length();
    return *this * (len < QnMath::QN_EPSILON ? lanes(1) : 1.0f / len);
  }
  Lane3 normalizeFast() const { return Lane3{x, y + 0.00001f, z}.normalize(); }
};

inline Lane3 lanes(const QnVector3& v) { return {lanes(v.x), lanes(v.y), lanes(v.z)}; }

// Four rows of four floats, one from each chain, turned so that each component fills a register; and back.
struct LaneRow {
  Lane3 v;
  Lane w;

  static LaneRow gather(const std::array<const float*, LaneNum>& rows) {
    const Lane a = load(rows[0]), b = load(rows[1]), c = load(rows[2]), d = load(rows[3]);
    const Lane ab = __builtin_shufflevector(a, b, 0, 4, 1, 5), cd = __builtin_shufflevector(c, d, 0, 4, 1, 5);
    const Lane abz = __builtin_shufflevector(a, b, 2, 6, 3, 7), cdz = __builtin_shufflevector(c, d, 2, 6, 3, 7);
    return {{__builtin_shufflevector(ab, cd, 0, 1, 4, 5), __builtin_shufflevector(ab, cd, 2, 3, 6, 7),
             __builtin_shufflevector(abz, cdz, 0, 1, 4, 5)},
            __builtin_shufflevector(abz, cdz, 2, 3, 6, 7)};
  }
  void scatter(const std::array<float*, LaneNum>& rows) const {
    const Lane xy = __builtin_shufflevector(v.x, v.y, 0, 4, 1, 5), zw = __builtin_shufflevector(v.z, w, 0, 4, 1, 5);
    const Lane xy2 = __builtin_shufflevector(v.x, v.y, 2, 6, 3, 7), zw2 = __builtin_shufflevector(v.z, w, 2, 6, 3, 7);
    store(rows[0], __builtin_shufflevector(xy, zw, 0, 1, 4, 5));
    store(rows[1], __builtin_shufflevector(xy, zw, 2, 3, 6, 7));
    store(rows[2], __builtin_shufflevector(xy2, zw2, 0, 1, 4, 5));
    store(rows[3], __builtin_shufflevector(xy2, zw2, 2, 3, 6, 7));
  }

 private:
  static Lane load(const float* row) {
    Lane value;
    __builtin_memcpy(&value, row, sizeof value);
    return value;
  }
  static void store(float* row, Lane value) { __builtin_memcpy(row, &value, sizeof value); }
};

inline Lane3 choose(LaneMask mask, const Lane3& a, const Lane3& b) {
  return {mask ? a.x : b.x, mask ? a.y : b.y, mask ? a.z : b.z};
}

// The upper rows of a matrix.
struct LaneFrame {
  Lane3 x, y, z;

  Lane3 rotate(const Lane3& v) const { return x * v.x + y * v.y + z * v.z; }
  friend LaneFrame operator*(const LaneFrame& a, const LaneFrame& b) {
    return {b.rotate(a.x), b.rotate(a.y), b.rotate(a.z)};
  }
  LaneFrame normalize() const { return {x.normalize(), y.normalize(), z.normalize()}; }
};

inline LaneFrame choose(LaneMask mask, const LaneFrame& a, const LaneFrame& b) {
  return {choose(mask, a.x, b.x), choose(mask, a.y, b.y), choose(mask, a.z, b.z)};
}

struct LaneQuaternion {
  Lane3 v;
  Lane w;

  // As QnQuaternion does it.
  static LaneQuaternion rotationArc(const Lane3& v0, const Lane3& v1);
  LaneFrame frame() const {
    const Lane x2 = v.x + v.x, y2 = v.y + v.y, z2 = v.z + v.z;
    return {{1.0f - (v.y * y2 + v.z * z2), v.x * y2 + w * z2, v.x * z2 - w * y2},
            {v.x * y2 - w * z2, 1.0f - (v.x * x2 + v.z * z2), v.y * z2 + w * x2},
            {v.x * z2 + w * y2, v.y * z2 - w * x2, 1.0f - (v.x * x2 + v.y * y2)}};
  }

 private:
  void turnBack(LaneMask opposite, const Lane3& v0, const Lane3& v1);
};

inline LaneQuaternion LaneQuaternion::rotationArc(const Lane3& v0, const Lane3& v1) {
  const Lane d = v0.innerProduct(v1);
  const Lane s = sqrt((d + 1.0f) * 2.0f);
  LaneQuaternion arc = {v0.crossProduct(v1) * (1.0f / s), s * 0.5f};
  const LaneMask opposite = d < -0.999f;
  if (any(opposite)) arc.turnBack(opposite, v0, v1);
  return arc;
}

}  // namespace Quarn
