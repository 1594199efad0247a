#pragma once

#include <algorithm>
#include <bit>
#include <concepts>
#include <span>
#include <type_traits>

#include "cloth/math/quaternion.h"

namespace cloth {

// Another library's 4x4 matrix: m(row, column) is an element.
template <class T>
concept MatrixShape = requires(T m) {
  { m(0, 0) } -> std::convertible_to<float>;
};

// Everything that the two matrix types have in common; M is the type itself, Rows what holds its four rows.
//
// Points and directions are row vectors on the left: rows 0 to 2 are the images of the axes, row 3 is the translation,
// and a * b applies a first. Rotations are right-handed, angles in radians.
template <class M, class Rows>
class MatrixBase {
 public:
  Rows rows;

  constexpr MatrixBase() : rows{} {}
  constexpr MatrixBase(const Vector4& r0, const Vector4& r1, const Vector4& r2, const Vector4& r3)
      : rows{r0, r1, r2, r3} {}
  constexpr MatrixBase(float m00, float m01, float m02, float m03, float m10, float m11, float m12, float m13,
                       float m20, float m21, float m22, float m23, float m30, float m31, float m32, float m33)
      : rows{{m00, m01, m02, m03}, {m10, m11, m12, m13}, {m20, m21, m22, m23}, {m30, m31, m32, m33}} {}
  explicit MatrixBase(std::span<const float> f)
      : rows{Vector4(f), Vector4(From(f, 4)), Vector4(From(f, 8)), Vector4(From(f, 12))} {}
  template <class Other, class OtherRows>
    requires(!std::same_as<M, Other>)
  explicit constexpr MatrixBase(const MatrixBase<Other, OtherRows>& s)
      : rows{s.rows[0], s.rows[1], s.rows[2], s.rows[3]} {}
  explicit constexpr MatrixBase(const PlaneTransform& s)
      : rows{{s.rows[0].x, s.rows[0].y, 0, 0},
             {s.rows[1].x, s.rows[1].y, 0, 0},
             {0, 0, 1, 0},
             {s.rows[2].x, s.rows[2].y, 0, 1}} {}
  template <int R, int C>
  explicit constexpr MatrixBase(const FloatTable<R, C>& s);  // the rest is as in the identity
  explicit MatrixBase(const Quaternion& rotation) { SetRotation(rotation); }
  MatrixBase(const Quaternion& rotation, const Vector3& translation) { SetPose(rotation, translation); }
  constexpr MatrixBase(const MatrixShape auto& src);  // transposed, since its points are column vectors
  template <int R, int C>
  explicit constexpr operator FloatTable<R, C>() const;
  template <MatrixShape T>
  constexpr T ElementsAs() const;  // keeps each in its place; the constructor transposes

  constexpr void SetIdentity() { Self() = M::Identity; }
  void SetTranslation(const Vector3& v) { SetRows(Vector4::AxisX, Vector4::AxisY, Vector4::AxisZ, {v, 1}); }
  void SetScale(const Vector3& v) { SetRows({v.x, 0, 0}, {0, v.y, 0}, {0, 0, v.z}, Vector4::AxisW); }
  void SetRotationX(float a) { SetRotationXSinCos(std::sin(a), std::cos(a)); }
  void SetRotationY(float a) { SetRotationYSinCos(std::sin(a), std::cos(a)); }
  void SetRotationZ(float a) { SetRotationZSinCos(std::sin(a), std::cos(a)); }
  void SetRotationXFromTable(float a) { SetRotationXSinCos(Math::SineFromTable(a), Math::CosineFromTable(a)); }
  void SetRotationYFromTable(float a) { SetRotationYSinCos(Math::SineFromTable(a), Math::CosineFromTable(a)); }
  void SetRotationZFromTable(float a) { SetRotationZSinCos(Math::SineFromTable(a), Math::CosineFromTable(a)); }
  void SetRotationXSinCos(float sinx, float cosx) {
    SetRows(Vector4::AxisX, {0, cosx, sinx}, {0, -sinx, cosx}, Vector4::AxisW);
  }
  void SetRotationYSinCos(float siny, float cosy) {
    SetRows({cosy, 0, -siny}, Vector4::AxisY, {siny, 0, cosy}, Vector4::AxisW);
  }
  void SetRotationZSinCos(float sinz, float cosz) {
    SetRows({cosz, sinz, 0}, {-sinz, cosz, 0}, Vector4::AxisZ, Vector4::AxisW);
  }

  // By the angles of v about the three axes, in the order of the name.
  void SetRotationXYZ(const Vector3& v);
  void SetRotationXZY(const Vector3& v) { SetRotationInOrder(v, 0, 2, 1); }
  void SetRotationYXZ(const Vector3& v) { SetRotationInOrder(v, 1, 0, 2); }
  void SetRotationYZX(const Vector3& v) { SetRotationInOrder(v, 1, 2, 0); }
  void SetRotationZXY(const Vector3& v);
  void SetRotationZYX(const Vector3& v) { SetRotationInOrder(v, 2, 1, 0); }
  void SetPoseXYZ(const Vector3& v, const Vector3& translation) {
    SetRotationXYZ(v);
    rows[3] = {translation, 1};
  }
  Vector3 AnglesZXY() const;  // the angles that SetRotationZXY takes

  void SetRotationAbout(const Vector3& v, float a) {  // v is a unit vector
    SetRotation(Vector4(v * std::sin(a * 0.5f), std::cos(a * 0.5f)));
  }
  void SetRotationAboutFromTable(const Vector3& v, float a) {
    SetRotation(Vector4(v * Math::SineFromTable(a * 0.5f), Math::CosineFromTable(a * 0.5f)));
  }
  void SetRotation(const Quaternion& q) { SetPose(q, Vector3::Zero); }
  void SetPose(const Quaternion& q, const Vector3& t);

  // A frame that keeps the first axis and turns the second as near as it can to the hint. Does nothing if the two are
  // parallel.
  void SetFrameXY(const Vector3& x, const Vector3& yHint, const Vector3& position) {
    SetFrame(0, x, 1, yHint, position);
  }
  void SetFrameXZ(const Vector3& x, const Vector3& zHint, const Vector3& position) {
    SetFrame(0, x, 2, zHint, position);
  }
  void SetFrameYX(const Vector3& y, const Vector3& xHint, const Vector3& position) {
    SetFrame(1, y, 0, xHint, position);
  }
  void SetFrameYZ(const Vector3& y, const Vector3& zHint, const Vector3& position) {
    SetFrame(1, y, 2, zHint, position);
  }
  void SetFrameZX(const Vector3& z, const Vector3& xHint, const Vector3& position) {
    SetFrame(2, z, 0, xHint, position);
  }
  void SetFrameZY(const Vector3& z, const Vector3& yHint, const Vector3& position) {
    SetFrame(2, z, 1, yHint, position);
  }

  void SetProduct(const M& a, const M& b) { Self() = a * b; }
  void SetTransposedProduct(const M& a, const M& b) { Self() = (a * b).Transposed(); }
  void MultiplyBy(const M& s) { Self() = Self() * s; }
  void ThenScale(const Vector3& v) { ThenApply(&MatrixBase::SetScale, v); }
  void ThenRotateX(float a) { ThenApply(&MatrixBase::SetRotationX, a); }
  void ThenRotateY(float a) { ThenApply(&MatrixBase::SetRotationY, a); }
  void ThenRotateZ(float a) { ThenApply(&MatrixBase::SetRotationZ, a); }
  void ThenRotateXFromTable(float a) { ThenApply(&MatrixBase::SetRotationXFromTable, a); }
  void ThenRotateYFromTable(float a) { ThenApply(&MatrixBase::SetRotationYFromTable, a); }
  void ThenRotateZFromTable(float a) { ThenApply(&MatrixBase::SetRotationZFromTable, a); }
  void ThenTranslate(const Vector3& v) { ThenApply(&MatrixBase::SetTranslation, v); }
  void ThenApplyPoseXYZ(const Vector3& angles, const Vector3& translation) {
    ThenApply(&MatrixBase::SetPoseXYZ, angles, translation);
  }

  constexpr Vector3 AxisX() const { return rows[0]; }
  constexpr Vector3 AxisY() const { return rows[1]; }
  constexpr Vector3 AxisZ() const { return rows[2]; }
  constexpr Vector3 Position() const { return rows[3]; }
  constexpr void SetAxisX(const Vector3& axis) { rows[0] = axis; }
  constexpr void SetAxisY(const Vector3& axis) { rows[1] = axis; }
  constexpr void SetAxisZ(const Vector3& axis) { rows[2] = axis; }
  constexpr void SetPosition(const Vector3& position) { rows[3] = {position, 1}; }

  M Transposed() const;
  M Inverse() const;       // the identity if there is none
  M RigidInverse() const;  // for rotation and translation only

  friend M operator*(const M& a, const M& b) { return Product(a, b); }
  friend constexpr M operator*(const M& a, float s) {
    return M(a.rows[0] * s, a.rows[1] * s, a.rows[2] * s, a.rows[3] * s);
  }
  friend constexpr M operator+(const M& a, const M& b) {
    return M(a.rows[0] + b.rows[0], a.rows[1] + b.rows[1], a.rows[2] + b.rows[2], a.rows[3] + b.rows[3]);
  }
  friend constexpr bool operator==(const M& a, const M& b) {
    return a.rows[0] == b.rows[0] && a.rows[1] == b.rows[1] && a.rows[2] == b.rows[2] && a.rows[3] == b.rows[3];
  }
  constexpr bool Equals(const auto& other) const { return SameValue(Self(), other); }
  constexpr int GetHashCode() const {
    return HashOf(rows[0].x, rows[0].y, rows[0].z, rows[0].w, rows[1].x, rows[1].y, rows[1].z, rows[1].w, rows[2].x,
                  rows[2].y, rows[2].z, rows[2].w, rows[3].x, rows[3].y, rows[3].z, rows[3].w);
  }

 private:
  // Four floats in one register. The order of operations is written out, so that every processor gives the same result.
  using Register = float __attribute__((vector_size(16)));
  static Register ToRegister(const Vector4& v) { return std::bit_cast<Register>(v); }
  static Vector4 FromRegister(Register v) { return std::bit_cast<Vector4>(v); }
  template <int... Lanes>  // 0 to 3 are a's, 4 to 7 b's
  static Register Shuffled(Register a, Register b) {
    return __builtin_shufflevector(a, b, Lanes...);
  }

  static M Product(const M& a, const M& b);
  static constexpr std::span<const float> From(std::span<const float> f, std::size_t start) {
    return f.subspan(std::min(start, f.size()));
  }
  constexpr void SetRows(const Vector4& r0, const Vector4& r1, const Vector4& r2, const Vector4& r3) {
    rows[0] = r0, rows[1] = r1, rows[2] = r2, rows[3] = r3;
  }
  void SetRotationInOrder(const Vector3& v, int first, int second, int third);
  void SetFrame(int axis, const Vector3& direction, int hintAxis, const Vector3& hint, const Vector3& position);
  template <class... A>
  void ThenApply(void (MatrixBase::*setter)(A...), std::type_identity_t<A>... arguments) {
    M factor;
    (factor.*setter)(arguments...);
    MultiplyBy(factor);
  }

  constexpr M& Self() { return static_cast<M&>(*this); }
  constexpr const M& Self() const { return static_cast<const M&>(*this); }
};

}  // namespace cloth
