#pragma once

#include <concepts>
#include <span>

#include "cloth/math/half.h"
#include "cloth/math/storage.h"
#include "cloth/math/vector_ops.h"

namespace Quarn {

struct QnMatrix33;
struct QnVector3;
struct QnVector4;

// Storage types and other libraries' vectors are known by their shape: public floats x, y, z, w and nothing else. They
// convert to vectors by themselves, and ToNative<T>() makes one.
template <class T, int Size>
concept VectorShape =
    sizeof(T) == Size * sizeof(float) && std::same_as<decltype(T::x), float> &&
    (Size < 3 || std::same_as<decltype(T::z), float>) && (Size < 4 || std::same_as<decltype(T::w), float>);

struct QnVector2 : QnVectorOps<QnVector2> {
  float x = 0, y = 0;

  constexpr QnVector2() = default;
  constexpr QnVector2(float _x, float _y) : x(_x), y(_y) {}
  explicit constexpr QnVector2(float s) : x(s), y(s) {}
  explicit constexpr QnVector2(const QnVector3& v);
  explicit constexpr QnVector2(const QnVector4& v);
  explicit constexpr QnVector2(const QnFloat2& v) : x(v.x), y(v.y) {}
  explicit constexpr QnVector2(const QnFloat3& v) : x(v.x), y(v.y) {}
  explicit constexpr QnVector2(const QnFloat4& v) : x(v.x), y(v.y) {}
  explicit constexpr QnVector2(const QnHalf2& v) : x(QnHalf::toF32(v.x)), y(QnHalf::toF32(v.y)) {}
  explicit constexpr QnVector2(const QnHalf4& v) : x(QnHalf::toF32(v.x)), y(QnHalf::toF32(v.y)) {}
  explicit constexpr operator QnFloat2() const { return {x, y}; }
  template <VectorShape<2> T>
  constexpr T ToNative() const {
    return T{x, y};
  }

  static const QnVector2 Zero, One, AxisX, AxisY, Min, Max;

  friend constexpr bool operator==(const QnVector2& a, const QnVector2& b) { return a.x == b.x && a.y == b.y; }
  constexpr int GetHashCode() const { return HashOf(x, y); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : Nowhere<float>(); }

  // Unlike the wider vectors', these prefer this vector's component where one of the two is NaN.
  constexpr QnVector2 minimize(const QnVector2& other) const {
    return each([](float p, float q) { return QnMath::selectBySign(p - q, q, p); }, *this, other);
  }
  constexpr QnVector2 maximize(const QnVector2& other) const {
    return each([](float p, float q) { return QnMath::selectBySign(p - q, p, q); }, *this, other);
  }
  constexpr float innerProduct(const QnVector2& s) const { return x * s.x + y * s.y; }
  constexpr float crossProduct(const QnVector2& t) const { return x * t.y - y * t.x; }
  QnVector2 normalizeFast() const { return normalizeEst(); }
  static constexpr QnVector2 lerp(const QnVector2& a, const QnVector2& b, float t) { return a + (b - a) * t; }
  QnVector2 tan() const { return each(QnMath::tan, *this); }
  constexpr int closestAxis() const { return QnMath::fabsf(x) > QnMath::fabsf(y) ? 0 : 1; }

  template <class Matrix>
  constexpr QnVector3 transform(const Matrix& m) const;
  template <class Matrix>
  constexpr QnVector2 transformCoord(const Matrix& m) const;
  template <class Matrix>
  constexpr QnVector2 transformNormal(const Matrix& m) const;

  template <class F, class... V>
  static constexpr QnVector2 each(F f, const V&... v) {
    return {f(v.x...), f(v.y...)};
  }
};

struct alignas(16) QnVector3 : QnVectorOps<QnVector3> {
  float x = 0, y = 0, z = 0;
  float pad_ = 0;  // never takes part in arithmetic or comparisons

  constexpr QnVector3() = default;
  constexpr QnVector3(float _x, float _y, float _z) : x(_x), y(_y), z(_z) {}
  constexpr QnVector3(float s) : QnVector3(s, s, s) {}
  constexpr QnVector3(const QnVector4& v);
  constexpr QnVector3(const QnFloat4& v) : QnVector3(v.x, v.y, v.z) {}
  constexpr QnVector3(const VectorShape<3> auto& v) : QnVector3(v.x, v.y, v.z) {}
  constexpr QnVector3(const QnVector2& v, float _z) : QnVector3(v.x, v.y, _z) {}
  constexpr QnVector3(const QnFloat2& v, float _z) : QnVector3(v.x, v.y, _z) {}
  explicit constexpr QnVector3(const QnHalf4& v)
      : QnVector3(QnHalf::toF32(v.x), QnHalf::toF32(v.y), QnHalf::toF32(v.z)) {}
  explicit QnVector3(std::span<const float> f) : QnVector3(ElementOf(f, 0), ElementOf(f, 1), ElementOf(f, 2)) {}
  explicit constexpr QnVector3(std::same_as<bool> auto) {}
  explicit constexpr operator QnFloat2() const { return {x, y}; }
  constexpr operator QnFloat3() const { return {x, y, z}; }
  constexpr operator QnFloat4() const { return {x, y, z, 0}; }
  explicit constexpr operator QnHalf2() const { return {x, y}; }
  template <VectorShape<3> T>
  constexpr T ToNative() const {
    return T{x, y, z};
  }

  static const QnVector3 Zero, One, NegativeOne, AxisX, AxisY, AxisZ, Min, Max, Epsilon;

  friend constexpr QnVector3 operator+(const QnVector3& a) { return a; }
  friend constexpr QnVector3 operator-(const QnVector3& a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr QnVector3 operator+(const QnVector3& a, const QnVector4& b);
  friend constexpr QnVector3 operator+(const QnVector4& a, const QnVector3& b);
  friend constexpr QnVector3 operator-(const QnVector3& a, const QnVector4& b);
  friend constexpr QnVector3 operator-(const QnVector4& a, const QnVector3& b);
  friend constexpr bool operator==(const QnVector3& a, const QnVector3& b) {
    return a.x == b.x && a.y == b.y && a.z == b.z;
  }
  constexpr int GetHashCode() const { return HashOf(x, y, z); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? pad_ : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? pad_ : Nowhere<float>(); }

  constexpr float innerProduct(const QnVector3& s) const { return x * s.x + y * s.y + z * s.z; }
  constexpr QnVector3 crossProduct(const QnVector3& t) const {
    return {y * t.z - z * t.y, z * t.x - x * t.z, x * t.y - y * t.x};
  }
  // Leans towards +Y by a hair, so that a vector without length has a direction too.
  QnVector3 normalizeFast() const { return QnVector3(x, y + 0.00001f, z).normalize(); }
  QnVector3 acos() const {
    return each([](float v) { return std::acos(v); }, *this);
  }
  constexpr int closestAxis() const {  // of equals, the later axis
    const QnVector3 size = abs();
    return size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
  }
  constexpr bool isNearEqual(const QnVector3& b) const { return isNearEqual(b, Epsilon); }
  constexpr bool isNearEqual(const QnVector3& b, const QnVector3& epsilon) const {
    const QnVector3 gap = (*this - b).abs();
    return gap.x <= epsilon.x && gap.y <= epsilon.y && gap.z <= epsilon.z;
  }

  template <class Matrix>
  constexpr QnVector4 transform(const Matrix& m) const;
  template <class Matrix>
  constexpr QnVector3 transformCoord(const Matrix& m) const;
  template <class Matrix>
  constexpr QnVector3 transformNormal(const Matrix& m) const;

  template <class F, class... V>
  static constexpr QnVector3 each(F f, const V&... v) {
    return {f(v.x...), f(v.y...), f(v.z...)};
  }
};

struct alignas(16) QnVector4 : QnVectorOps<QnVector4> {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr QnVector4() = default;
  constexpr QnVector4(float _x, float _y, float _z, float _w = 0) : x(_x), y(_y), z(_z), w(_w) {}
  explicit constexpr QnVector4(float v) : QnVector4(v, v, v, v) {}
  constexpr QnVector4(const QnVector3& v) : QnVector4(v.x, v.y, v.z) {}
  constexpr QnVector4(const QnFloat3& v) : QnVector4(v.x, v.y, v.z) {}
  constexpr QnVector4(const VectorShape<4> auto& v) : QnVector4(v.x, v.y, v.z, v.w) {}
  constexpr QnVector4(const QnVector3& v, float _w) : QnVector4(v.x, v.y, v.z, _w) {}
  constexpr QnVector4(const QnVector2& v, float _z, float _w) : QnVector4(v.x, v.y, _z, _w) {}
  constexpr QnVector4(const QnFloat2& v, float _z, float _w) : QnVector4(v.x, v.y, _z, _w) {}
  explicit constexpr QnVector4(const QnHalf4& v)
      : QnVector4(QnHalf::toF32(v.x), QnHalf::toF32(v.y), QnHalf::toF32(v.z), QnHalf::toF32(v.w)) {}
  explicit QnVector4(std::span<const float> f)
      : QnVector4(ElementOf(f, 0), ElementOf(f, 1), ElementOf(f, 2), ElementOf(f, 3)) {}
  explicit constexpr operator QnFloat2() const { return {x, y}; }
  constexpr operator QnFloat3() const { return {x, y, z}; }
  constexpr operator QnFloat4() const { return {x, y, z, w}; }
  explicit constexpr operator QnHalf2() const { return {x, y}; }
  explicit constexpr operator QnHalf4() const { return {x, y, z, w}; }
  template <VectorShape<4> T>
  constexpr T ToNative() const {
    return T{x, y, z, w};
  }

  static const QnVector4 Zero, One, NegativeOne, Identity, AxisX, AxisY, AxisZ, AxisW, Min, Max, Epsilon;

  friend constexpr QnVector4 operator+(const QnVector4& a) { return a; }
  friend constexpr QnVector4 operator-(const QnVector4& a) { return {-a.x, -a.y, -a.z, -a.w}; }
  friend constexpr bool operator==(const QnVector4& a, const QnVector4& b) {
    return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
  }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }
  constexpr float operator[](int i) const { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? w : 0.0f; }
  float& operator[](int i) { return i == 0 ? x : i == 1 ? y : i == 2 ? z : i == 3 ? w : Nowhere<float>(); }

  constexpr float innerProduct(const QnVector4& s) const { return x * s.x + y * s.y + z * s.z + w * s.w; }
  constexpr float innerProduct(const QnVector3& s) const { return x * s.x + y * s.y + z * s.z; }
  constexpr QnVector3 crossProduct(const QnVector3& t) const { return QnVector3(*this).crossProduct(t); }
  QnVector4 normalizeFast() const { return QnVector4(x, y + 0.00001f, z, w).normalize(); }
  QnVector4 sin() const { return QnVector3(*this).sin(); }  // w becomes 0, in cos too
  QnVector4 cos() const { return QnVector3(*this).cos(); }
  QnVector4 acos() const {
    return each([](float v) { return std::acos(v); }, *this);
  }
  QnVector4 pow(const QnVector4& exponent) const {
    return each([](float v, float e) { return std::pow(v, e); }, *this, exponent);
  }
  constexpr bool isNearEqual(const QnVector4& b) const { return isNearEqual(b, Epsilon); }
  constexpr bool isNearEqual(const QnVector4& b, const QnVector4& epsilon) const {
    const QnVector4 gap = (*this - b).abs();
    return gap.x <= epsilon.x && gap.y <= epsilon.y && gap.z <= epsilon.z && gap.w <= epsilon.w;
  }

  // transformPos takes w as 1, transformNormal as 0.
  template <class Matrix>
  constexpr QnVector4 transform(const Matrix& m) const {
    return x * m.m[0] + y * m.m[1] + z * m.m[2] + w * m.m[3];
  }
  template <class Matrix>
  constexpr QnVector4 transformPos(const Matrix& m) const {
    return x * m.m[0] + y * m.m[1] + z * m.m[2] + m.m[3];
  }
  template <class Matrix>
  constexpr QnVector4 transformNormal(const Matrix& m) const {
    return x * m.m[0] + y * m.m[1] + z * m.m[2];
  }

  template <class F, class... V>
  static constexpr QnVector4 each(F f, const V&... v) {
    return {f(v.x...), f(v.y...), f(v.z...), f(v.w...)};
  }
};

// A transform of the plane: the images of its two axes, and the translation.
struct QnMatrix33 {
  QnVector3 m[3];
};

inline constexpr QnVector2 QnVector2::Zero{0, 0}, QnVector2::One{1, 1}, QnVector2::AxisX{1, 0}, QnVector2::AxisY{0, 1},
    QnVector2::Min{QnMath::QN_FLT_LOWEST}, QnVector2::Max{QnMath::QN_FLT_MAX};
inline constexpr QnVector3 QnVector3::Zero{0, 0, 0}, QnVector3::One{1, 1, 1}, QnVector3::NegativeOne{-1, -1, -1},
    QnVector3::AxisX{1, 0, 0}, QnVector3::AxisY{0, 1, 0}, QnVector3::AxisZ{0, 0, 1},
    QnVector3::Min{QnMath::QN_FLT_LOWEST}, QnVector3::Max{QnMath::QN_FLT_MAX}, QnVector3::Epsilon{QnMath::QN_EPSILON};
inline constexpr QnVector4 QnVector4::Zero{0, 0, 0, 0}, QnVector4::One{1, 1, 1, 1},
    QnVector4::NegativeOne{-1, -1, -1, -1}, QnVector4::Identity{0, 0, 0, 1}, QnVector4::AxisX{1, 0, 0, 0},
    QnVector4::AxisY{0, 1, 0, 0}, QnVector4::AxisZ{0, 0, 1, 0}, QnVector4::AxisW{0, 0, 0, 1},
    QnVector4::Min{QnMath::QN_FLT_LOWEST}, QnVector4::Max{QnMath::QN_FLT_MAX}, QnVector4::Epsilon{QnMath::QN_EPSILON};

template <class V>
constexpr QnVector4 QnVectorOps<V>::innerProductAsVector(const V& s) const {
  return QnVector4(self().innerProduct(s));
}
template <class V>
QnVector4 QnVectorOps<V>::lengthAsVector() const {
  return QnVector4(length());
}

constexpr QnVector2::QnVector2(const QnVector3& v) : x(v.x), y(v.y) {}
constexpr QnVector2::QnVector2(const QnVector4& v) : x(v.x), y(v.y) {}
constexpr QnVector3::QnVector3(const QnVector4& v) : QnVector3(v.x, v.y, v.z) {}

constexpr QnVector3 operator+(const QnVector3& a, const QnVector4& b) { return a + QnVector3(b); }
constexpr QnVector3 operator+(const QnVector4& a, const QnVector3& b) { return QnVector3(a) + b; }
constexpr QnVector3 operator-(const QnVector3& a, const QnVector4& b) { return a - QnVector3(b); }
constexpr QnVector3 operator-(const QnVector4& a, const QnVector3& b) { return QnVector3(a) - b; }

// A 4x4 matrix has its translation in row 3, a QnMatrix33 in row 2, where z takes the part of w.
template <class Matrix>
constexpr QnVector3 QnVector2::transform(const Matrix& m) const {
  if constexpr (std::same_as<Matrix, QnMatrix33>) {
    return x * m.m[0] + y * m.m[1] + m.m[2];
  } else {
    return x * m.m[0] + y * m.m[1] + m.m[3];
  }
}
template <class Matrix>
constexpr QnVector2 QnVector2::transformCoord(const Matrix& m) const {
  if constexpr (std::same_as<Matrix, QnMatrix33>) {
    const QnVector3 q = transform(m);
    return QnVector2(q) * (1.0f / q.z);
  } else {
    const QnVector4 q = x * m.m[0] + y * m.m[1] + m.m[3];
    return QnVector2(q) * (1.0f / q.w);
  }
}
template <class Matrix>
constexpr QnVector2 QnVector2::transformNormal(const Matrix& m) const {
  return QnVector2(x * m.m[0] + y * m.m[1]);
}

template <class Matrix>
constexpr QnVector4 QnVector3::transform(const Matrix& m) const {
  return QnVector4(*this).transformPos(m);
}
template <class Matrix>
constexpr QnVector3 QnVector3::transformCoord(const Matrix& m) const {
  const QnVector4 q = transform(m);
  return q.w == 0 ? Zero : QnVector3(q) * (1.0f / q.w);
}
template <class Matrix>
constexpr QnVector3 QnVector3::transformNormal(const Matrix& m) const {
  return QnVector4(*this).transformNormal(m);
}

}  // namespace Quarn
