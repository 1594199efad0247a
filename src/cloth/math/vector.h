#pragma once

#include <concepts>
#include <span>

#include "cloth/math/half.h"
#include "cloth/math/storage.h"
#include "cloth/math/vector_base.h"

namespace cloth {

struct PlaneTransform;
struct Vector3;
struct Vector4;

// Storage types and other libraries' vectors are recognized by their shape: public floats x, y, z, w and nothing else.
// They convert to vectors by themselves, and vector.To<T>() makes a T of a vector.
template <class T, int Size>
concept VectorShape =
    sizeof(T) == Size * sizeof(float) && std::same_as<decltype(T::x), float> &&
    (Size < 3 || std::same_as<decltype(T::z), float>) && (Size < 4 || std::same_as<decltype(T::w), float>);

struct Vector2 : VectorBase<Vector2> {
  float x = 0, y = 0;

  constexpr Vector2() = default;
  constexpr Vector2(float x, float y) : x(x), y(y) {}
  explicit constexpr Vector2(float s) : x(s), y(s) {}
  explicit constexpr Vector2(const Vector3& v);
  explicit constexpr Vector2(const Vector4& v);
  explicit constexpr Vector2(const StoredVector2& v) : x(v.x), y(v.y) {}
  explicit constexpr Vector2(const StoredVector3& v) : x(v.x), y(v.y) {}
  explicit constexpr Vector2(const StoredVector4& v) : x(v.x), y(v.y) {}
  explicit constexpr Vector2(const HalfVector2& v) : x(Half::ToFloat(v.x)), y(Half::ToFloat(v.y)) {}
  explicit constexpr Vector2(const HalfVector4& v) : x(Half::ToFloat(v.x)), y(Half::ToFloat(v.y)) {}
  explicit constexpr operator StoredVector2() const { return {x, y}; }
  template <VectorShape<2> T>
  constexpr T To() const {
    return T{x, y};
  }

  static const Vector2 Zero, One, AxisX, AxisY, Lowest, Highest;

  friend constexpr bool operator==(const Vector2& a, const Vector2& b) { return a.x == b.x && a.y == b.y; }
  constexpr int GetHashCode() const { return HashOf(x, y); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : Discarded<float>(); }

  // If one of the two is NaN, Minimum chooses this vector's component, unlike that of the wider vectors. Maximum takes
  // the other's, as theirs does.
  constexpr Vector2 Minimum(const Vector2& other) const {
    return PerComponent([](float p, float q) { return Math::ChooseBySign(p - q, q, p); }, *this, other);
  }
  constexpr Vector2 Maximum(const Vector2& other) const {
    return PerComponent([](float p, float q) { return Math::ChooseBySign(p - q, p, q); }, *this, other);
  }
  constexpr float Dot(const Vector2& s) const { return x * s.x + y * s.y; }
  constexpr float Cross(const Vector2& t) const { return x * t.y - y * t.x; }
  static constexpr Vector2 Lerp(const Vector2& a, const Vector2& b, float t) { return a + (b - a) * t; }
  Vector2 Tan() const {
    return PerComponent([](float v) { return std::tan(v); }, *this);
  }
  constexpr int LongestAxis() const { return Math::Abs(x) > Math::Abs(y) ? 0 : 1; }

  template <class AnyMatrix>
  constexpr Vector3 Transformed(const AnyMatrix& m) const;
  template <class AnyMatrix>
  constexpr Vector2 Projected(const AnyMatrix& m) const;
  template <class AnyMatrix>
  constexpr Vector2 TransformedDirection(const AnyMatrix& m) const;

  template <class F, class... V>
  static constexpr Vector2 PerComponent(F f, const V&... v) {
    return {f(v.x...), f(v.y...)};
  }
};

struct alignas(16) Vector3 : VectorBase<Vector3> {
  float x = 0, y = 0, z = 0;
  float padding = 0;  // never takes part in arithmetic or comparisons

  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z) : x(x), y(y), z(z) {}
  constexpr Vector3(float s) : Vector3(s, s, s) {}
  constexpr Vector3(const Vector4& v);
  constexpr Vector3(const StoredVector4& v) : Vector3(v.x, v.y, v.z) {}
  constexpr Vector3(const VectorShape<3> auto& v) : Vector3(v.x, v.y, v.z) {}
  constexpr Vector3(const Vector2& v, float z) : Vector3(v.x, v.y, z) {}
  constexpr Vector3(const StoredVector2& v, float z) : Vector3(v.x, v.y, z) {}
  explicit constexpr Vector3(const HalfVector4& v)
      : Vector3(Half::ToFloat(v.x), Half::ToFloat(v.y), Half::ToFloat(v.z)) {}
  explicit Vector3(std::span<const float> f) : Vector3(ElementOf(f, 0), ElementOf(f, 1), ElementOf(f, 2)) {}
  explicit constexpr Vector3(std::same_as<bool> auto) {}
  explicit constexpr operator StoredVector2() const { return {x, y}; }
  constexpr operator StoredVector3() const { return {x, y, z}; }
  constexpr operator StoredVector4() const { return {x, y, z, 0}; }
  explicit constexpr operator HalfVector2() const { return {x, y}; }
  template <VectorShape<3> T>
  constexpr T To() const {
    return T{x, y, z};
  }

  static const Vector3 Zero, One, NegativeOne, AxisX, AxisY, AxisZ, Lowest, Highest, Epsilon;

  friend constexpr Vector3 operator+(const Vector3& a) { return a; }
  friend constexpr Vector3 operator-(const Vector3& a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr Vector3 operator+(const Vector3& a, const Vector4& b);
  friend constexpr Vector3 operator+(const Vector4& a, const Vector3& b);
  friend constexpr Vector3 operator-(const Vector3& a, const Vector4& b);
  friend constexpr Vector3 operator-(const Vector4& a, const Vector3& b);
  friend constexpr bool operator==(const Vector3& a, const Vector3& b) {
    return a.x == b.x && a.y == b.y && a.z == b.z;
  }
  constexpr int GetHashCode() const { return HashOf(x, y, z); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? padding : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? padding : Discarded<float>(); }

  constexpr float Dot(const Vector3& s) const { return x * s.x + y * s.y + z * s.z; }
  constexpr Vector3 Cross(const Vector3& t) const { return {y * t.z - z * t.y, z * t.x - x * t.z, x * t.y - y * t.x}; }
  // Leans towards +Y very slightly, so that a vector without length has a direction too.
  Vector3 NormalizedOrUp() const { return Vector3(x, y + 0.00001f, z).Normalized(); }
  Vector3 Acos() const {
    return PerComponent([](float v) { return std::acos(v); }, *this);
  }
  constexpr int LongestAxis() const {  // of equal axes, the later one
    const Vector3 size = Abs();
    return size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
  }
  constexpr bool IsNear(const Vector3& b) const { return IsNear(b, Epsilon); }
  constexpr bool IsNear(const Vector3& b, const Vector3& epsilon) const {
    const Vector3 gap = (*this - b).Abs();
    return gap.x <= epsilon.x && gap.y <= epsilon.y && gap.z <= epsilon.z;
  }

  template <class AnyMatrix>
  constexpr Vector4 Transformed(const AnyMatrix& m) const;
  template <class AnyMatrix>
  constexpr Vector3 Projected(const AnyMatrix& m) const;
  template <class AnyMatrix>
  constexpr Vector3 TransformedDirection(const AnyMatrix& m) const;

  template <class F, class... V>
  static constexpr Vector3 PerComponent(F f, const V&... v) {
    return {f(v.x...), f(v.y...), f(v.z...)};
  }
};

struct alignas(16) Vector4 : VectorBase<Vector4> {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr Vector4() = default;
  constexpr Vector4(float x, float y, float z, float w = 0) : x(x), y(y), z(z), w(w) {}
  explicit constexpr Vector4(float v) : Vector4(v, v, v, v) {}
  constexpr Vector4(const Vector3& v) : Vector4(v.x, v.y, v.z) {}
  constexpr Vector4(const StoredVector3& v) : Vector4(v.x, v.y, v.z) {}
  constexpr Vector4(const VectorShape<4> auto& v) : Vector4(v.x, v.y, v.z, v.w) {}
  constexpr Vector4(const Vector3& v, float w) : Vector4(v.x, v.y, v.z, w) {}
  constexpr Vector4(const Vector2& v, float z, float w) : Vector4(v.x, v.y, z, w) {}
  constexpr Vector4(const StoredVector2& v, float z, float w) : Vector4(v.x, v.y, z, w) {}
  explicit constexpr Vector4(const HalfVector4& v)
      : Vector4(Half::ToFloat(v.x), Half::ToFloat(v.y), Half::ToFloat(v.z), Half::ToFloat(v.w)) {}
  explicit Vector4(std::span<const float> f)
      : Vector4(ElementOf(f, 0), ElementOf(f, 1), ElementOf(f, 2), ElementOf(f, 3)) {}
  explicit constexpr operator StoredVector2() const { return {x, y}; }
  constexpr operator StoredVector3() const { return {x, y, z}; }
  constexpr operator StoredVector4() const { return {x, y, z, w}; }
  explicit constexpr operator HalfVector2() const { return {x, y}; }
  explicit constexpr operator HalfVector4() const { return {x, y, z, w}; }
  template <VectorShape<4> T>
  constexpr T To() const {
    return T{x, y, z, w};
  }

  static const Vector4 Zero, One, NegativeOne, Identity, AxisX, AxisY, AxisZ, AxisW, Lowest, Highest, Epsilon;

  friend constexpr Vector4 operator+(const Vector4& a) { return a; }
  friend constexpr Vector4 operator-(const Vector4& a) { return {-a.x, -a.y, -a.z, -a.w}; }
  friend constexpr bool operator==(const Vector4& a, const Vector4& b) {
    return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
  }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? w : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? w : Discarded<float>(); }

  constexpr float Dot(const Vector4& s) const { return x * s.x + y * s.y + z * s.z + w * s.w; }
  constexpr float Dot(const Vector3& s) const { return x * s.x + y * s.y + z * s.z; }
  constexpr Vector3 Cross(const Vector3& t) const { return Vector3(*this).Cross(t); }
  Vector4 NormalizedOrUp() const { return Vector4(x, y + 0.00001f, z, w).Normalized(); }
  Vector4 Sin() const { return Vector3(*this).Sin(); }  // w becomes 0; the same goes for Cos
  Vector4 Cos() const { return Vector3(*this).Cos(); }
  Vector4 Acos() const {
    return PerComponent([](float v) { return std::acos(v); }, *this);
  }
  Vector4 Pow(const Vector4& exponent) const {
    return PerComponent([](float v, float e) { return std::pow(v, e); }, *this, exponent);
  }
  constexpr bool IsNear(const Vector4& b) const { return IsNear(b, Epsilon); }
  constexpr bool IsNear(const Vector4& b, const Vector4& epsilon) const {
    const Vector4 gap = (*this - b).Abs();
    return gap.x <= epsilon.x && gap.y <= epsilon.y && gap.z <= epsilon.z && gap.w <= epsilon.w;
  }

  // TransformedPoint takes w as 1, TransformedDirection as 0.
  template <class AnyMatrix>
  constexpr Vector4 Transformed(const AnyMatrix& m) const {
    return x * m.rows[0] + y * m.rows[1] + z * m.rows[2] + w * m.rows[3];
  }
  template <class AnyMatrix>
  constexpr Vector4 TransformedPoint(const AnyMatrix& m) const {
    return x * m.rows[0] + y * m.rows[1] + z * m.rows[2] + m.rows[3];
  }
  template <class AnyMatrix>
  constexpr Vector4 TransformedDirection(const AnyMatrix& m) const {
    return x * m.rows[0] + y * m.rows[1] + z * m.rows[2];
  }

  template <class F, class... V>
  static constexpr Vector4 PerComponent(F f, const V&... v) {
    return {f(v.x...), f(v.y...), f(v.z...), f(v.w...)};
  }
};

// A transform of the plane: the images of its two axes, and the translation.
struct PlaneTransform {
  Vector3 rows[3];
};

inline constexpr Vector2 Vector2::Zero{0, 0}, Vector2::One{1, 1}, Vector2::AxisX{1, 0}, Vector2::AxisY{0, 1},
    Vector2::Lowest{std::numeric_limits<float>::lowest()}, Vector2::Highest{std::numeric_limits<float>::max()};
inline constexpr Vector3 Vector3::Zero{0, 0, 0}, Vector3::One{1, 1, 1}, Vector3::NegativeOne{-1, -1, -1},
    Vector3::AxisX{1, 0, 0}, Vector3::AxisY{0, 1, 0}, Vector3::AxisZ{0, 0, 1},
    Vector3::Lowest{std::numeric_limits<float>::lowest()}, Vector3::Highest{std::numeric_limits<float>::max()},
    Vector3::Epsilon{Math::SmallestFloat};
inline constexpr Vector4 Vector4::Zero{0, 0, 0, 0}, Vector4::One{1, 1, 1, 1}, Vector4::NegativeOne{-1, -1, -1, -1},
    Vector4::Identity{0, 0, 0, 1}, Vector4::AxisX{1, 0, 0, 0}, Vector4::AxisY{0, 1, 0, 0}, Vector4::AxisZ{0, 0, 1, 0},
    Vector4::AxisW{0, 0, 0, 1}, Vector4::Lowest{std::numeric_limits<float>::lowest()},
    Vector4::Highest{std::numeric_limits<float>::max()}, Vector4::Epsilon{Math::SmallestFloat};

template <class V>
constexpr Vector4 VectorBase<V>::DotAsVector(const V& s) const {
  return Vector4(Self().Dot(s));
}
template <class V>
Vector4 VectorBase<V>::LengthAsVector() const {
  return Vector4(Length());
}

constexpr Vector2::Vector2(const Vector3& v) : x(v.x), y(v.y) {}
constexpr Vector2::Vector2(const Vector4& v) : x(v.x), y(v.y) {}
constexpr Vector3::Vector3(const Vector4& v) : Vector3(v.x, v.y, v.z) {}

constexpr Vector3 operator+(const Vector3& a, const Vector4& b) { return a + Vector3(b); }
constexpr Vector3 operator+(const Vector4& a, const Vector3& b) { return Vector3(a) + b; }
constexpr Vector3 operator-(const Vector3& a, const Vector4& b) { return a - Vector3(b); }
constexpr Vector3 operator-(const Vector4& a, const Vector3& b) { return Vector3(a) - b; }

// A 4x4 matrix has its translation in row 3, a PlaneTransform in row 2, where z takes the part of w.
template <class AnyMatrix>
constexpr Vector3 Vector2::Transformed(const AnyMatrix& m) const {
  if constexpr (std::same_as<AnyMatrix, PlaneTransform>) {
    return x * m.rows[0] + y * m.rows[1] + m.rows[2];
  } else {
    return x * m.rows[0] + y * m.rows[1] + m.rows[3];
  }
}
template <class AnyMatrix>
constexpr Vector2 Vector2::Projected(const AnyMatrix& m) const {
  if constexpr (std::same_as<AnyMatrix, PlaneTransform>) {
    const Vector3 q = Transformed(m);
    return Vector2(q) * (1.0f / q.z);
  } else {
    const Vector4 q = x * m.rows[0] + y * m.rows[1] + m.rows[3];
    return Vector2(q) * (1.0f / q.w);
  }
}
template <class AnyMatrix>
constexpr Vector2 Vector2::TransformedDirection(const AnyMatrix& m) const {
  return Vector2(x * m.rows[0] + y * m.rows[1]);
}

template <class AnyMatrix>
constexpr Vector4 Vector3::Transformed(const AnyMatrix& m) const {
  return Vector4(*this).TransformedPoint(m);
}
template <class AnyMatrix>
constexpr Vector3 Vector3::Projected(const AnyMatrix& m) const {
  const Vector4 q = Transformed(m);
  return q.w == 0 ? Zero : Vector3(q) * (1.0f / q.w);
}
template <class AnyMatrix>
constexpr Vector3 Vector3::TransformedDirection(const AnyMatrix& m) const {
  return Vector4(*this).TransformedDirection(m);
}

}  // namespace cloth
