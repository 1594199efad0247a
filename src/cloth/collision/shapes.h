#pragma once

#include <span>

#include "cloth/collision/collision_math.h"

namespace cloth {

struct AlignedBox;  // in boxes.h, as the shapes' GetBoundingBox are

// Its center is stored without arithmetic; GetCenter gives it as a vector to compute with.
struct Sphere {
  StoredVector3 center;
  float radius = 0;

  constexpr Sphere() = default;
  constexpr Sphere(const Vector3& center, float radius) : center(center), radius(radius) {}
  constexpr Sphere(float x, float y, float z, float radius) : center(x, y, z), radius(radius) {}
  explicit Sphere(std::span<const Vector3> vertices);  // around the center of their box

  constexpr void Set(const Vector3& newCenter, float newRadius) { *this = {newCenter, newRadius}; }
  // Of the second vector x is the radius.
  constexpr void Set(const Vector3& newCenter, const Vector3& newRadius) { *this = {newCenter, newRadius.x}; }
  constexpr void SetCenter(const Vector3& newCenter) { center = newCenter; }
  constexpr void SetRadius(float newRadius) { radius = newRadius; }
  constexpr Vector3 GetCenter() const { return center; }
  constexpr Vector3 GetInnerPoint() const { return center; }
  constexpr float GetRadius() const { return radius; }
  constexpr Vector3 GetRadiusAsVector3() const { return radius; }
  constexpr Vector4 GetRadiusAsVector4() const { return Vector4(radius); }
  constexpr bool IsPoint() const { return radius < Math::SmallestFloat; }

  void GetBoundingBox(AlignedBox& box) const;
  constexpr void GetBoundingSphere(Sphere& sphere) const { sphere = *this; }

  Sphere Transformed(const Matrix& matrix) const {  // the radius grows with the widest axis
    return {GetCenter().Transformed(matrix), radius * CollisionMath::GetLargestScale(matrix)};
  }
  // The radius stays as it is.
  Sphere TransformedRigidly(const Matrix& matrix) const { return {GetCenter().Transformed(matrix), radius}; }
  Sphere Projected(const Matrix& matrix) const { return {GetCenter().Projected(matrix), radius}; }

  friend constexpr Sphere operator+(const Sphere& s, const Vector3& v) { return {s.GetCenter() + v, s.radius}; }
  friend constexpr Sphere operator-(const Sphere& s, const Vector3& v) { return {s.GetCenter() - v, s.radius}; }
  friend constexpr Sphere operator*(const Sphere& s, float scale) { return {s.GetCenter() * scale, s.radius * scale}; }
};

// A place on a segment is given as the distance from p0 along GetDirection.
struct LineSegment {
  Vector3 p0, p1;

  constexpr LineSegment() = default;
  constexpr LineSegment(const Vector3& start, const Vector3& end) : p0(start), p1(end) {}
  constexpr void Set(const Vector3& start, const Vector3& end) { *this = {start, end}; }

  constexpr Vector3 GetStartToEnd() const { return p1 - p0; }
  Vector3 GetDirection() const { return GetStartToEnd().NormalizedOrUp(); }
  Vector3 GetPoint(float along) const { return p0 + GetDirection() * along; }
  constexpr Vector3 GetInnerPoint() const { return p0 + GetStartToEnd() * 0.5f; }
  // Compares its squared length with the tolerance.
  constexpr bool IsPoint(float tolerance) const { return GetStartToEnd().SquaredLength() < tolerance; }
  constexpr Vector3 operator[](int index) const { return index == 0 ? p0 : index == 1 ? p1 : Vector3::Zero; }
  Vector3& operator[](int index) { return index == 0 ? p0 : index == 1 ? p1 : Discarded<Vector3>(); }

  void GetBoundingBox(AlignedBox& box) const;
  void GetBoundingSphere(Sphere& sphere) const { sphere = {GetInnerPoint(), GetStartToEnd().Length() * 0.5f}; }
  constexpr Vector3 GetFarthest(const Vector3& direction) const {
    return p0.Dot(direction) > p1.Dot(direction) ? p0 : p1;
  }

  LineSegment Transformed(const Matrix& matrix) const { return {p0.Transformed(matrix), p1.Transformed(matrix)}; }
  LineSegment Projected(const Matrix& matrix) const { return {p0.Projected(matrix), p1.Projected(matrix)}; }
  LineSegment TransformedDirection(const Matrix& matrix) const {
    return {p0.TransformedDirection(matrix), p1.TransformedDirection(matrix)};
  }

  friend constexpr LineSegment operator+(const LineSegment& s, const Vector3& v) { return {s.p0 + v, s.p1 + v}; }
  friend constexpr LineSegment operator-(const LineSegment& s, const Vector3& v) { return {s.p0 - v, s.p1 - v}; }
};

// All points that are no farther from a segment, its axis, than the radius.
struct Capsule {
  Vector3 p0, p1;
  float radius = 0;

  constexpr Capsule() = default;
  constexpr Capsule(const Vector3& start, const Vector3& end, float radius) : p0(start), p1(end), radius(radius) {}
  constexpr void Set(const Vector3& start, const Vector3& end, float newRadius) { *this = {start, end, newRadius}; }

  constexpr LineSegment GetAxis() const { return {p0, p1}; }
  constexpr Sphere GetStartSphere() const { return {p0, radius}; }
  constexpr Sphere GetEndSphere() const { return {p1, radius}; }
  constexpr float GetRadius() const { return radius; }
  constexpr Vector3 GetRadiusAsVector3() const { return radius; }
  constexpr Vector4 GetRadiusAsVector4() const { return Vector4(radius); }

  void GetBoundingBox(AlignedBox& box) const;
  void GetBoundingSphere(Sphere& sphere) const {
    GetAxis().GetBoundingSphere(sphere);
    sphere.radius += radius;
  }
  // For a direction of length 1.
  constexpr Vector3 GetFarthest(const Vector3& direction) const {
    return GetAxis().GetFarthest(direction) + direction * radius;
  }

  Capsule Transformed(const Matrix& matrix) const {  // the radius grows with the widest axis
    return {p0.Transformed(matrix), p1.Transformed(matrix), radius * CollisionMath::GetLargestScale(matrix)};
  }
  // The radius stays as it is.
  Capsule TransformedRigidly(const Matrix& matrix) const {
    return {p0.Transformed(matrix), p1.Transformed(matrix), radius};
  }
  Capsule Projected(const Matrix& matrix) const { return {p0.Projected(matrix), p1.Projected(matrix), radius}; }

  friend constexpr Capsule operator+(const Capsule& c, const Vector3& v) { return {c.p0 + v, c.p1 + v, c.radius}; }
  friend constexpr Capsule operator-(const Capsule& c, const Vector3& v) { return {c.p0 - v, c.p1 - v, c.radius}; }
  friend constexpr Capsule operator*(const Capsule& c, float scale) {
    return {c.p0 * scale, c.p1 * scale, c.radius * scale};
  }
};

struct Cone {
  StoredVector3 p0;
  float radius0 = 0;
  StoredVector3 p1;
  float radius1 = 0;

  constexpr Cone() = default;
  constexpr Cone(const Vector3& p0, float radius0, const Vector3& p1, float radius1)
      : p0(p0), radius0(radius0), p1(p1), radius1(radius1) {}
  Cone(const Vector3& top, const Vector3& bottom, float angle)  // `angle` is the whole opening
      : Cone(bottom, (top - bottom).Length() * std::tan(angle * 0.5f), top, 0) {}
};

}  // namespace cloth
