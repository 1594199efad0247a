#pragma once

#include <algorithm>
#include <bit>
#include <concepts>
#include <span>
#include <type_traits>

#include "cloth/math/quaternion.h"

namespace Quarn {

// Another library's 4x4 matrix: m(row, column) is an element.
template <class T>
concept NativeMatrix = requires(T m) {
  { m(0, 0) } -> std::convertible_to<float>;
};

// Everything that the two matrix types have in common; M is the type itself, Rows what holds its four rows.
//
// Points and directions are row vectors on the left: rows 0 to 2 are the images of the axes, row 3 is the translation,
// and a * b applies a first. Rotations are right-handed, angles in radians.
template <class M, class Rows>
class QnMatrixOps {
 public:
  Rows m;

  constexpr QnMatrixOps() : m{} {}
  constexpr QnMatrixOps(const QnVector4& r0, const QnVector4& r1, const QnVector4& r2, const QnVector4& r3)
      : m{r0, r1, r2, r3} {}
  constexpr QnMatrixOps(float m00, float m01, float m02, float m03, float m10, float m11, float m12, float m13,
                        float m20, float m21, float m22, float m23, float m30, float m31, float m32, float m33)
      : m{{m00, m01, m02, m03}, {m10, m11, m12, m13}, {m20, m21, m22, m23}, {m30, m31, m32, m33}} {}
  explicit QnMatrixOps(std::span<const float> f)
      : m{QnVector4(f), QnVector4(From(f, 4)), QnVector4(From(f, 8)), QnVector4(From(f, 12))} {}
  template <class Other, class OtherRows>
    requires(!std::same_as<M, Other>)
  explicit constexpr QnMatrixOps(const QnMatrixOps<Other, OtherRows>& s) : m{s.m[0], s.m[1], s.m[2], s.m[3]} {}
  explicit constexpr QnMatrixOps(const QnMatrix33& s)
      : m{{s.m[0].x, s.m[0].y, 0, 0}, {s.m[1].x, s.m[1].y, 0, 0}, {0, 0, 1, 0}, {s.m[2].x, s.m[2].y, 0, 1}} {}
  template <int R, int C>
  explicit constexpr QnMatrixOps(const QnFloatTable<R, C>& s);  // the rest as in the identity
  explicit QnMatrixOps(const QnQuaternion& rotation) { setRotateQuaternion(rotation); }
  QnMatrixOps(const QnQuaternion& rotation, const QnVector3& translation) {
    setRotTransQuaternion(rotation, translation);
  }
  constexpr QnMatrixOps(const NativeMatrix auto& src);  // their vectors are columns: transposed
  template <int R, int C>
  explicit constexpr operator QnFloatTable<R, C>() const;
  template <NativeMatrix T>
  constexpr T ToNative() const;  // element by element, not transposed

  constexpr void identity() { self() = M::Identity; }
  void setTranslate(const QnVector3& v) { set(QnVector4::AxisX, QnVector4::AxisY, QnVector4::AxisZ, {v, 1}); }
  void setScale(const QnVector3& v) { set({v.x, 0, 0}, {0, v.y, 0}, {0, 0, v.z}, QnVector4::AxisW); }
  void setRotateX(float a) { setRotateXSinCos(QnMath::sin(a), QnMath::cos(a)); }
  void setRotateY(float a) { setRotateYSinCos(QnMath::sin(a), QnMath::cos(a)); }
  void setRotateZ(float a) { setRotateZSinCos(QnMath::sin(a), QnMath::cos(a)); }
  void setRotateXFast(float a) { setRotateXSinCos(QnMath::sinT(a), QnMath::cosT(a)); }
  void setRotateYFast(float a) { setRotateYSinCos(QnMath::sinT(a), QnMath::cosT(a)); }
  void setRotateZFast(float a) { setRotateZSinCos(QnMath::sinT(a), QnMath::cosT(a)); }
  void setRotateXSinCos(float sinx, float cosx) {
    set(QnVector4::AxisX, {0, cosx, sinx}, {0, -sinx, cosx}, QnVector4::AxisW);
  }
  void setRotateYSinCos(float siny, float cosy) {
    set({cosy, 0, -siny}, QnVector4::AxisY, {siny, 0, cosy}, QnVector4::AxisW);
  }
  void setRotateZSinCos(float sinz, float cosz) {
    set({cosz, sinz, 0}, {-sinz, cosz, 0}, QnVector4::AxisZ, QnVector4::AxisW);
  }

  // By the angles of v about the three axes, in the order of the name.
  void setRotateXYZ(const QnVector3& v);
  void setRotateXZY(const QnVector3& v) { setRotateInOrder(v, 0, 2, 1); }
  void setRotateYXZ(const QnVector3& v) { setRotateInOrder(v, 1, 0, 2); }
  void setRotateYZX(const QnVector3& v) { setRotateInOrder(v, 1, 2, 0); }
  void setRotateZXY(const QnVector3& v);
  void setRotateZYX(const QnVector3& v) { setRotateInOrder(v, 2, 1, 0); }
  void setRotTransXYZ(const QnVector3& v, const QnVector3& trans) {
    setRotateXYZ(v);
    m[3] = {trans, 1};
  }
  QnVector3 eulerAngleZXY() const;  // the angles that setRotateZXY takes

  void setRotateAxis(const QnVector3& v, float a) {  // v is a unit vector
    setRotateQuaternion(QnVector4(v * QnMath::sin(a * 0.5f), QnMath::cos(a * 0.5f)));
  }
  void setRotateAxisFast(const QnVector3& v, float a) {
    setRotateQuaternion(QnVector4(v * QnMath::sinT(a * 0.5f), QnMath::cosT(a * 0.5f)));
  }
  void setRotateQuaternion(const QnQuaternion& q) { setRotTransQuaternion(q, QnVector3::Zero); }
  void setRotTransQuaternion(const QnQuaternion& q, const QnVector3& t);

  // A frame that keeps the first axis and turns the second as near as it can to the hint. Without effect where the two
  // are parallel.
  void setRotateVectorXY(const QnVector3& DirX, const QnVector3& UpY, const QnVector3& Pos) {
    setFrame(0, DirX, 1, UpY, Pos);
  }
  void setRotateVectorXZ(const QnVector3& DirX, const QnVector3& UpZ, const QnVector3& Pos) {
    setFrame(0, DirX, 2, UpZ, Pos);
  }
  void setRotateVectorYX(const QnVector3& DirY, const QnVector3& UpX, const QnVector3& Pos) {
    setFrame(1, DirY, 0, UpX, Pos);
  }
  void setRotateVectorYZ(const QnVector3& DirY, const QnVector3& UpZ, const QnVector3& Pos) {
    setFrame(1, DirY, 2, UpZ, Pos);
  }
  void setRotateVectorZX(const QnVector3& DirZ, const QnVector3& UpX, const QnVector3& Pos) {
    setFrame(2, DirZ, 0, UpX, Pos);
  }
  // Formerly setRotteVectorZY.
  void setRotateVectorZY(const QnVector3& DirZ, const QnVector3& UpY, const QnVector3& Pos) {
    setFrame(2, DirZ, 1, UpY, Pos);
  }

  void setMulMatrix(const M& a, const M& b) { self() = a * b; }
  void setMulTransposeMatrix(const M& a, const M& b) { self() = (a * b).transpose(); }
  void mulMatrix(const M& s) { self() = self() * s; }
  void mulScale(const QnVector3& v) { mul(&QnMatrixOps::setScale, v); }
  void mulRotateX(float a) { mul(&QnMatrixOps::setRotateX, a); }
  void mulRotateY(float a) { mul(&QnMatrixOps::setRotateY, a); }
  void mulRotateZ(float a) { mul(&QnMatrixOps::setRotateZ, a); }
  void mulRotateXFast(float a) { mul(&QnMatrixOps::setRotateXFast, a); }
  void mulRotateYFast(float a) { mul(&QnMatrixOps::setRotateYFast, a); }
  void mulRotateZFast(float a) { mul(&QnMatrixOps::setRotateZFast, a); }
  void mulTranslate(const QnVector3& v) { mul(&QnMatrixOps::setTranslate, v); }
  void mulRotTransXYZ(const QnVector3& rot, const QnVector3& trans) { mul(&QnMatrixOps::setRotTransXYZ, rot, trans); }

  constexpr QnVector3 axisX() const { return m[0]; }
  constexpr QnVector3 axisY() const { return m[1]; }
  constexpr QnVector3 axisZ() const { return m[2]; }
  constexpr QnVector3 pos() const { return m[3]; }
  constexpr void setAxisX(const QnVector3& vec) { m[0] = vec; }
  constexpr void setAxisY(const QnVector3& vec) { m[1] = vec; }
  constexpr void setAxisZ(const QnVector3& vec) { m[2] = vec; }
  constexpr void setPos(const QnVector3& pos) { m[3] = {pos, 1}; }

  M transpose() const;
  M inverse() const;      // the identity where there is none
  M inverseFast() const;  // for rotation and translation only

  friend M operator*(const M& a, const M& b) { return product(a, b); }
  friend constexpr M operator*(const M& a, float s) { return M(a.m[0] * s, a.m[1] * s, a.m[2] * s, a.m[3] * s); }
  friend constexpr M operator+(const M& a, const M& b) {
    return M(a.m[0] + b.m[0], a.m[1] + b.m[1], a.m[2] + b.m[2], a.m[3] + b.m[3]);
  }
  friend constexpr bool operator==(const M& a, const M& b) {
    return a.m[0] == b.m[0] && a.m[1] == b.m[1] && a.m[2] == b.m[2] && a.m[3] == b.m[3];
  }
  constexpr bool Equals(const auto& other) const { return SameValue(self(), other); }
  constexpr int GetHashCode() const {
    return HashOf(m[0].x, m[0].y, m[0].z, m[0].w, m[1].x, m[1].y, m[1].z, m[1].w, m[2].x, m[2].y, m[2].z, m[2].w,
                  m[3].x, m[3].y, m[3].z, m[3].w);
  }

 private:
  // Four floats in one register. The order of operations is written out, so that every processor gives the same result.
  using Float4 = float __attribute__((vector_size(16)));
  static Float4 wide(const QnVector4& v) { return std::bit_cast<Float4>(v); }
  static QnVector4 narrow(Float4 v) { return std::bit_cast<QnVector4>(v); }
  template <int... Lanes>  // 0 to 3 are a's, 4 to 7 b's
  static Float4 lanes(Float4 a, Float4 b) {
    return __builtin_shufflevector(a, b, Lanes...);
  }

  static M product(const M& a, const M& b);
  static constexpr std::span<const float> From(std::span<const float> f, std::size_t start) {
    return f.subspan(std::min(start, f.size()));
  }
  constexpr void set(const QnVector4& r0, const QnVector4& r1, const QnVector4& r2, const QnVector4& r3) {
    m[0] = r0, m[1] = r1, m[2] = r2, m[3] = r3;
  }
  void setRotateInOrder(const QnVector3& v, int first, int second, int third);
  void setFrame(int axis, const QnVector3& direction, int hintAxis, const QnVector3& hint, const QnVector3& position);
  template <class... A>
  void mul(void (QnMatrixOps::*setter)(A...), std::type_identity_t<A>... arguments) {
    M factor;
    (factor.*setter)(arguments...);
    mulMatrix(factor);
  }

  constexpr M& self() { return static_cast<M&>(*this); }
  constexpr const M& self() const { return static_cast<const M&>(*this); }
};

}  // namespace Quarn
