#pragma once

#include "cloth/math/scalar.h"
#include "cloth/math/storage.h"

namespace cloth {

struct Vector4;

// What the vectors have in common. V::PerComponent(f, a, b, ...) is the vector of f(a.x, b.x, ...), f(a.y, b.y, ...)
// and so on.
template <class V>
struct VectorBase {
  friend constexpr V operator+(const V& a, const V& b) {
    return V::PerComponent([](float p, float q) { return p + q; }, a, b);
  }
  friend constexpr V operator-(const V& a, const V& b) {
    return V::PerComponent([](float p, float q) { return p - q; }, a, b);
  }
  friend constexpr V operator*(const V& a, const V& b) {
    return V::PerComponent([](float p, float q) { return p * q; }, a, b);
  }
  friend constexpr V operator+(const V& a, float s) {
    return V::PerComponent([s](float p) { return p + s; }, a);
  }
  friend constexpr V operator-(const V& a, float s) {
    return V::PerComponent([s](float p) { return p - s; }, a);
  }
  friend constexpr V operator*(const V& a, float s) {
    return V::PerComponent([s](float p) { return p * s; }, a);
  }
  friend constexpr V operator+(float s, const V& a) { return a + s; }
  friend constexpr V operator-(float s, const V& a) {
    return V::PerComponent([s](float p) { return s - p; }, a);
  }
  friend constexpr V operator*(float s, const V& a) { return a * s; }
  friend constexpr V& operator+=(V& a, const V& b) { return a = a + b; }
  friend constexpr V& operator-=(V& a, const V& b) { return a = a - b; }
  friend constexpr V& operator*=(V& a, float s) { return a = a * s; }

  constexpr V Abs() const { return V::PerComponent(Math::Abs, Self()); }
  // In each component, the smaller or the larger of the two.
  constexpr V Minimum(const V& other) const { return V::PerComponent(Math::Min<float>, Self(), other); }
  constexpr V Maximum(const V& other) const { return V::PerComponent(Math::Max<float>, Self(), other); }

  constexpr float SquaredLength() const { return Self().Dot(Self()); }
  float Length() const { return std::sqrt(SquaredLength()); }
  constexpr Vector4 DotAsVector(const V& s) const;  // the same number in all four components
  Vector4 LengthAsVector() const;

  // A vector without length stays as it is. NormalizedUnchecked doesn't check for that, and NormalizedOrUp, which the
  // wider vectors have, gives it a direction.
  V Normalized() const {
    const float length = Length();
    return length < Math::SmallestFloat ? Self() : Self() * (1.0f / length);
  }
  V NormalizedUnchecked() const { return Self() * (1.0f / Length()); }
  void SetLength(float length) { Self() = NormalizedUnchecked() * length; }

  // Curves; t is not clamped.
  static constexpr V Lerp(const V& a, const V& b, float t) { return b * t + a * (1.0f - t); }
  static constexpr V Hermite(const V& v0, const V& v1, const V& d0, const V& d1, float t) {
    const float t2 = t * t;
    return v0 + d0 * t + (3.0f * (v1 - v0) - 2.0f * d0 - d1) * t2 + (2.0f * (v0 - v1) + d0 + d1) * (t2 * t);
  }
  static constexpr V CatmullRom(const V& a, const V& b, const V& c, const V& d, float t) {
    const float t2 = t * t, t3 = t2 * t;
    return 0.5f * (a * (2.0f * t2 - t3 - t) + b * (3.0f * t3 - 5.0f * t2 + 2.0f) + c * (4.0f * t2 - 3.0f * t3 + t) +
                   d * (t3 - t2));
  }

  V Sin() const {
    return V::PerComponent([](float v) { return std::sin(v); }, Self());
  }
  V Cos() const {
    return V::PerComponent([](float v) { return std::cos(v); }, Self());
  }
  V Asin() const {
    return V::PerComponent([](float v) { return std::asin(v); }, Self());
  }
  V Atan() const {
    return V::PerComponent([](float v) { return std::atan(v); }, Self());
  }
  void SinCos(V& sines, V& cosines) const {
    const V angles = Self();  // either result may be this vector
    sines = angles.Sin();
    cosines = angles.Cos();
  }

  constexpr bool Equals(const auto& other) const { return SameValue(Self(), other); }

 private:
  constexpr V& Self() { return static_cast<V&>(*this); }
  constexpr const V& Self() const { return static_cast<const V&>(*this); }
};

}  // namespace cloth
