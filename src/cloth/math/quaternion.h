#pragma once

#include <compare>
#include <cstdint>
#include <span>

#include "cloth/math/vector.h"

namespace Quarn {

// A rotation: a * b turns by a first, then by b, as the matrices do.
struct alignas(16) QnQuaternion {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr QnQuaternion() = default;
  constexpr QnQuaternion(float _x, float _y, float _z, float _w) : x(_x), y(_y), z(_z), w(_w) {}
  constexpr QnQuaternion(const VectorShape<4> auto& v) : QnQuaternion(v.x, v.y, v.z, v.w) {}
  QnQuaternion(float _x, float _y, float _z)  // the unit quaternion with this vector part
      : QnQuaternion(_x, _y, _z, QnMath::QN_SQRTES(1.0f - (_x * _x + _y * _y + _z * _z))) {}
  explicit QnQuaternion(const QnFloat3& v) : QnQuaternion(v.x, v.y, v.z) {}
  explicit QnQuaternion(std::span<const float> p)
      : QnQuaternion(ElementOf(p, 0), ElementOf(p, 1), ElementOf(p, 2), ElementOf(p, 3)) {}
  explicit constexpr QnQuaternion(std::same_as<bool> auto) {}
  explicit constexpr operator QnFloat4() const { return {x, y, z, w}; }
  template <VectorShape<4> T>
  constexpr T ToNative() const {
    return T{x, y, z, w};
  }

  static const QnQuaternion Identity, Zero;

  friend constexpr QnQuaternion operator+(const QnQuaternion& q) { return q; }
  friend constexpr QnQuaternion operator-(const QnQuaternion& q) { return {-q.x, -q.y, -q.z, -q.w}; }
  friend constexpr QnQuaternion operator+(const QnQuaternion& a, const QnQuaternion& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
  }
  friend constexpr QnQuaternion operator-(const QnQuaternion& a, const QnQuaternion& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
  }
  friend constexpr QnQuaternion operator+(const QnQuaternion& a, float s) {
    return {a.x + s, a.y + s, a.z + s, a.w + s};
  }
  friend constexpr QnQuaternion operator-(const QnQuaternion& a, float s) {
    return {a.x - s, a.y - s, a.z - s, a.w - s};
  }
  friend constexpr QnQuaternion operator*(const QnQuaternion& a, float s) {
    return {a.x * s, a.y * s, a.z * s, a.w * s};
  }
  friend constexpr QnQuaternion operator*(const QnQuaternion& a, const QnQuaternion& b) {
    return {a.x * b.w + a.w * b.x + a.z * b.y - a.y * b.z, a.y * b.w + a.w * b.y + a.x * b.z - a.z * b.x,
            a.z * b.w + a.w * b.z + a.y * b.x - a.x * b.y, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }

  // Equality allows for 1e-5 in each component. At exactly that, and with NaN, two are neither equal nor unequal.
  friend constexpr bool operator==(const QnQuaternion& a, const QnQuaternion& b) {
    const QnVector4 gap = QnVector4(a - b).abs();
    return gap.w < 1e-5f && gap.x < 1e-5f && gap.y < 1e-5f && gap.z < 1e-5f;
  }
  friend constexpr bool operator!=(const QnQuaternion& a, const QnQuaternion& b) {
    const QnVector4 gap = QnVector4(a - b).abs();
    return gap.w > 1e-5f || gap.x > 1e-5f || gap.y > 1e-5f || gap.z > 1e-5f;
  }
  friend constexpr auto operator<=>(const QnQuaternion&, std::span<const float>) {
    return std::partial_ordering::unordered;
  }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }

  constexpr float dot(const QnQuaternion& q) const { return x * q.x + y * q.y + z * q.z + w * q.w; }
  constexpr float lengthSq() const { return dot(*this); }
  float length() const { return QnMath::QN_SQRTES(lengthSq()); }
  QnQuaternion normalize() const { return *this * (1.0f / length()); }
  QnQuaternion conjugate() const { return QnQuaternion(-x, -y, -z, w).normalize(); }
  constexpr QnQuaternion inverse() const {
    const float n = lengthSq();
    return n > 0 ? QnQuaternion(-x, -y, -z, w) * (1.0f / n) : QnQuaternion();
  }

  void setRotationAxis(const QnVector3& v, float angle) {
    const float s = QnMath::sinf(angle * 0.5f);
    *this = {v.x * s, v.y * s, v.z * s, QnMath::cosf(angle * 0.5f)};
  }
  void setRotationArc(const QnVector3& v0, const QnVector3& v1);  // the shortest way from one unit vector to another
  template <class Matrix>
  void setRotationMatrix(const Matrix& mat);

  // Along the shorter arc, normalized.
  static QnQuaternion lerp(const QnQuaternion& q0, const QnQuaternion& q1, float t) {
    const QnQuaternion blend = QnVector4::lerp(q0, q0.dot(q1) < 0 ? -q1 : q1, t);
    return blend.normalize();
  }

  // Short codes of a unit quaternion: by angles and radius, or as fixed-point numbers.
  static uint32_t toPolar32(const QnQuaternion& _q);
  static uint64_t toPolar56(const QnQuaternion& _q);
  static uint64_t toInteger56(const QnQuaternion& _q);
};

inline constexpr QnQuaternion QnQuaternion::Identity{0, 0, 0, 1}, QnQuaternion::Zero{0, 0, 0, 0};

inline void QnQuaternion::setRotationArc(const QnVector3& v0, const QnVector3& v1) {
  const float d = v0.innerProduct(v1);
  if (d < -0.999f) {  // nearly opposite: any axis across v0 will do
    const QnVector3 aside = QnMath::fabsf(v0.x) < 0.01f   ? QnVector3::AxisX
                            : QnMath::fabsf(v0.y) < 0.01f ? QnVector3::AxisY
                                                          : QnVector3::AxisZ;
    setRotationAxis(v0.crossProduct(aside).normalizeFast(), QnMath::PI);
  } else {
    const float s = QnMath::QN_SQRTES((d + 1.0f) * 2.0f);
    *this = QnVector4(v0.crossProduct(v1) * (1.0f / s), s * 0.5f);
  }
}

template <class Matrix>
void QnQuaternion::setRotationMatrix(const Matrix& mat) {
  const QnVector4 &r0 = mat.m[0], &r1 = mat.m[1], &r2 = mat.m[2];
  const float trace = r0.x + r1.y + r2.z;
  if (trace > 0) {
    const float s = QnMath::QN_SQRTES(trace + 1.0f);
    const float r = 0.5f / s;
    *this = {r * (r1.z - r2.y), r * (r2.x - r0.z), r * (r0.y - r1.x), 0.5f * s};
    return;
  }
  int i = r1.y > r0.x ? 1 : 0;
  i = r2.z > mat.m[i][i] ? 2 : i;
  const int j = QnMath::NextAxis[i], k = QnMath::NextAxis[j];
  const QnVector4 &mi = mat.m[i], &mj = mat.m[j], &mk = mat.m[k];
  const float s = QnMath::QN_SQRTES(mi[i] - mj[j] - mk[k] + 1.0f);
  const float r = 0.5f / s;
  QnVector4 result(0, 0, 0, r * (mj[k] - mk[j]));
  result[i] = 0.5f * s;
  result[j] = r * (mi[j] + mj[i]);
  result[k] = r * (mi[k] + mk[i]);
  *this = result;
}

}  // namespace Quarn
