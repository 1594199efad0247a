#pragma once

#include <compare>
#include <cstdint>
#include <span>

#include "cloth/math/vector.h"

namespace cloth {

// A rotation: a * b turns by a first, then by b, as the matrices do.
struct alignas(16) Quaternion {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr Quaternion() = default;
  constexpr Quaternion(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
  constexpr Quaternion(const VectorShape<4> auto& v) : Quaternion(v.x, v.y, v.z, v.w) {}
  Quaternion(float x, float y, float z)  // the unit quaternion with this vector part
      : Quaternion(x, y, z, std::sqrt(1.0f - (x * x + y * y + z * z))) {}
  explicit Quaternion(const StoredVector3& v) : Quaternion(v.x, v.y, v.z) {}
  explicit Quaternion(std::span<const float> p)
      : Quaternion(ElementOf(p, 0), ElementOf(p, 1), ElementOf(p, 2), ElementOf(p, 3)) {}
  explicit constexpr Quaternion(std::same_as<bool> auto) {}
  explicit constexpr operator StoredVector4() const { return {x, y, z, w}; }
  template <VectorShape<4> T>
  constexpr T To() const {
    return T{x, y, z, w};
  }

  static const Quaternion Identity, Zero;

  friend constexpr Quaternion operator+(const Quaternion& q) { return q; }
  friend constexpr Quaternion operator-(const Quaternion& q) { return {-q.x, -q.y, -q.z, -q.w}; }
  friend constexpr Quaternion operator+(const Quaternion& a, const Quaternion& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
  }
  friend constexpr Quaternion operator-(const Quaternion& a, const Quaternion& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
  }
  friend constexpr Quaternion operator+(const Quaternion& a, float s) { return {a.x + s, a.y + s, a.z + s, a.w + s}; }
  friend constexpr Quaternion operator-(const Quaternion& a, float s) { return {a.x - s, a.y - s, a.z - s, a.w - s}; }
  friend constexpr Quaternion operator*(const Quaternion& a, float s) { return {a.x * s, a.y * s, a.z * s, a.w * s}; }
  friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    return {a.x * b.w + a.w * b.x + a.z * b.y - a.y * b.z, a.y * b.w + a.w * b.y + a.x * b.z - a.z * b.x,
            a.z * b.w + a.w * b.z + a.y * b.x - a.x * b.y, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }

  // Equal quaternions may differ by less than 1e-5 in each component. At exactly that, and with NaN, two are neither
  // equal nor unequal.
  friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) {
    const Vector4 gap = Vector4(a - b).Abs();
    return gap.w < 1e-5f && gap.x < 1e-5f && gap.y < 1e-5f && gap.z < 1e-5f;
  }
  friend constexpr bool operator!=(const Quaternion& a, const Quaternion& b) {
    const Vector4 gap = Vector4(a - b).Abs();
    return gap.w > 1e-5f || gap.x > 1e-5f || gap.y > 1e-5f || gap.z > 1e-5f;
  }
  friend constexpr auto operator<=>(const Quaternion&, std::span<const float>) {
    return std::partial_ordering::unordered;
  }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }

  constexpr float Dot(const Quaternion& q) const { return x * q.x + y * q.y + z * q.z + w * q.w; }
  constexpr float SquaredLength() const { return Dot(*this); }
  float Length() const { return std::sqrt(SquaredLength()); }
  Quaternion Normalized() const { return *this * (1.0f / Length()); }
  Quaternion Conjugate() const { return Quaternion(-x, -y, -z, w).Normalized(); }
  constexpr Quaternion Inverse() const {
    const float n = SquaredLength();
    return n > 0 ? Quaternion(-x, -y, -z, w) * (1.0f / n) : Quaternion();
  }

  void SetTurnAbout(const Vector3& v, float angle) {
    const float s = std::sin(angle * 0.5f);
    *this = {v.x * s, v.y * s, v.z * s, std::cos(angle * 0.5f)};
  }
  void SetShortestTurn(const Vector3& v0, const Vector3& v1);  // the shortest way from one unit vector to another
  template <class AnyMatrix>
  void SetFromMatrix(const AnyMatrix& matrix);

  // Along the shorter arc, normalized.
  static Quaternion Lerp(const Quaternion& q0, const Quaternion& q1, float t) {
    const Quaternion blend = Vector4::Lerp(q0, q0.Dot(q1) < 0 ? -q1 : q1, t);
    return blend.Normalized();
  }

  // Short codes of a unit quaternion: by angles and radius, or as fixed-point numbers.
  static uint32_t ToPolar32(const Quaternion& rotation);
  static uint64_t ToPolar56(const Quaternion& rotation);
  static uint64_t ToInteger56(const Quaternion& rotation);
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1}, Quaternion::Zero{0, 0, 0, 0};

inline void Quaternion::SetShortestTurn(const Vector3& v0, const Vector3& v1) {
  const float d = v0.Dot(v1);
  if (d < -0.999f) {  // nearly opposite: any axis across v0 will do
    const Vector3 aside = Math::Abs(v0.x) < 0.01f   ? Vector3::AxisX
                          : Math::Abs(v0.y) < 0.01f ? Vector3::AxisY
                                                    : Vector3::AxisZ;
    SetTurnAbout(v0.Cross(aside).NormalizedOrUp(), Math::Pi);
  } else {
    const float s = std::sqrt((d + 1.0f) * 2.0f);
    *this = Vector4(v0.Cross(v1) * (1.0f / s), s * 0.5f);
  }
}

template <class AnyMatrix>
void Quaternion::SetFromMatrix(const AnyMatrix& matrix) {
  const Vector4 &r0 = matrix.rows[0], &r1 = matrix.rows[1], &r2 = matrix.rows[2];
  const float trace = r0.x + r1.y + r2.z;
  if (trace > 0) {
    const float s = std::sqrt(trace + 1.0f);
    const float r = 0.5f / s;
    *this = {r * (r1.z - r2.y), r * (r2.x - r0.z), r * (r0.y - r1.x), 0.5f * s};
    return;
  }
  int i = r1.y > r0.x ? 1 : 0;
  i = r2.z > matrix.rows[i][i] ? 2 : i;
  const int j = Math::NextAxis[i], k = Math::NextAxis[j];
  const Vector4 &mi = matrix.rows[i], &mj = matrix.rows[j], &mk = matrix.rows[k];
  const float s = std::sqrt(mi[i] - mj[j] - mk[k] + 1.0f);
  const float r = 0.5f / s;
  Vector4 result(0, 0, 0, r * (mj[k] - mk[j]));
  result[i] = 0.5f * s;
  result[j] = r * (mi[j] + mj[i]);
  result[k] = r * (mi[k] + mk[i]);
  *this = result;
}

}  // namespace cloth
