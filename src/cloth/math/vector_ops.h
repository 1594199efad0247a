#pragma once

#include "cloth/math/scalar.h"
#include "cloth/math/storage.h"

namespace Quarn {

struct QnVector4;

// What the vectors have in common. V::each(f, a, b, ...) is the vector of f(a.x, b.x, ...), f(a.y, b.y, ...) and so on.
template <class V>
struct QnVectorOps {
  friend constexpr V operator+(const V& a, const V& b) {
    return V::each([](float p, float q) { return p + q; }, a, b);
  }
  friend constexpr V operator-(const V& a, const V& b) {
    return V::each([](float p, float q) { return p - q; }, a, b);
  }
  friend constexpr V operator*(const V& a, const V& b) {
    return V::each([](float p, float q) { return p * q; }, a, b);
  }
  friend constexpr V operator+(const V& a, float s) {
    return V::each([s](float p) { return p + s; }, a);
  }
  friend constexpr V operator-(const V& a, float s) {
    return V::each([s](float p) { return p - s; }, a);
  }
  friend constexpr V operator*(const V& a, float s) {
    return V::each([s](float p) { return p * s; }, a);
  }
  friend constexpr V operator+(float s, const V& a) { return a + s; }
  friend constexpr V operator-(float s, const V& a) {
    return V::each([s](float p) { return s - p; }, a);
  }
  friend constexpr V operator*(float s, const V& a) { return a * s; }
  friend constexpr V& operator+=(V& a, const V& b) { return a = a + b; }
  friend constexpr V& operator-=(V& a, const V& b) { return a = a - b; }
  friend constexpr V& operator*=(V& a, float s) { return a = a * s; }

  constexpr V abs() const { return V::each(QnMath::fabsf, self()); }
  constexpr V minimize(const V& other) const { return V::each(QnMath::min<float>, self(), other); }
  constexpr V maximize(const V& other) const { return V::each(QnMath::max<float>, self(), other); }

  constexpr float lengthSq() const { return self().innerProduct(self()); }
  float length() const { return QnMath::QN_SQRTES(lengthSq()); }
  constexpr QnVector4 innerProductAsVector(const V& s) const;  // the same number in all four components
  QnVector4 lengthAsVector() const;

  // Leaves a vector without length as it is. normalizeFast, which each type has in its own form, and normalizeEst don't
  // look.
  V normalize() const {
    const float len = length();
    return len < QnMath::QN_EPSILON ? self() : self() * (1.0f / len);
  }
  V normalizeEst() const { return self() * (1.0f / length()); }
  void setLength(float len) { self() = normalizeEst() * len; }

  // Curves; t is not clamped.
  static constexpr V lerp(const V& a, const V& b, float t) { return b * t + a * (1.0f - t); }
  static constexpr V hermite(const V& v0, const V& v1, const V& d0, const V& d1, float t) {
    const float t2 = t * t;
    return v0 + d0 * t + (3.0f * (v1 - v0) - 2.0f * d0 - d1) * t2 + (2.0f * (v0 - v1) + d0 + d1) * (t2 * t);
  }
  static constexpr V catmullrom(const V& a, const V& b, const V& c, const V& d, float t) {
    const float t2 = t * t, t3 = t2 * t;
    return 0.5f * (a * (2.0f * t2 - t3 - t) + b * (3.0f * t3 - 5.0f * t2 + 2.0f) + c * (4.0f * t2 - 3.0f * t3 + t) +
                   d * (t3 - t2));
  }

  V sin() const { return V::each(QnMath::sin, self()); }
  V cos() const { return V::each(QnMath::cos, self()); }
  V asin() const { return V::each(QnMath::asinf, self()); }
  V atan() const { return V::each(QnMath::atanf, self()); }
  void sincos(V& psin, V& pcos) const {
    const V angles = self();  // either result may be this vector
    psin = angles.sin();
    pcos = angles.cos();
  }

  constexpr bool Equals(const auto& other) const { return SameValue(self(), other); }

 private:
  constexpr V& self() { return static_cast<V&>(*this); }
  constexpr const V& self() const { return static_cast<const V&>(*this); }
};

}  // namespace Quarn
