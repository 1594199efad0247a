// Directions, matrices and boxes in space: x right, y up, z forward.
#pragma once
#include <algorithm>
#include <numbers>

#include "engine/values/vectors.h"

namespace velden {

class Transform;

inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline Vector3 Normalized(Vector3 v) {  // zero if it has no direction
  float length = v.Length();
  return length > 1e-12f ? v * (1 / length) : Vector3{};
}
inline Vector3 Lerp(Vector3 from, Vector3 to, float part) { return from + (to - from) * part; }
constexpr float ToRadians(float degrees) { return degrees * (std::numbers::pi_v<float> / 180); }
constexpr float ToDegrees(float radians) { return radians * (180 / std::numbers::pi_v<float>); }

// Scales, rotates and moves. Holds where the three axes and the origin end up.
struct Matrix {
  Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, position;

  static Matrix Of(Vector3 position, Quaternion rotation, Vector3 scale = {1, 1, 1});
  Vector3 TransformDirection(Vector3 v) const { return x * v.x + y * v.y + z * v.z; }
  Vector3 TransformPoint(Vector3 v) const { return TransformDirection(v) + position; }
  friend Matrix operator*(const Matrix& outer, const Matrix& inner) {
    return {outer.TransformDirection(inner.x), outer.TransformDirection(inner.y), outer.TransformDirection(inner.z),
            outer.TransformPoint(inner.position)};
  }
  bool operator==(const Matrix&) const = default;

  Matrix Inverse() const;  // for a flat matrix: the identity
  bool IsMirror() const { return Dot(Cross(x, y), z) < 0; }
  Vector3 Scale() const;  // for a mirror, x is negative
  Quaternion Rotation() const;
};
Matrix LocalMatrix(const Transform& transform);
Matrix WorldMatrix(const Transform& transform);

// A box along the axes. A new one is empty.
struct Bounds {
  Vector3 min{INFINITY, INFINITY, INFINITY}, max{-INFINITY, -INFINITY, -INFINITY};

  bool IsEmpty() const { return !(min.x <= max.x); }
  Vector3 Center() const { return (min + max) * 0.5f; }
  Vector3 Extents() const { return (max - min) * 0.5f; }
  bool Contains(Vector3 p) const {
    return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y && p.z >= min.z && p.z <= max.z;
  }
  void Add(const Bounds& other) {
    min = {std::min(min.x, other.min.x), std::min(min.y, other.min.y), std::min(min.z, other.min.z)};
    max = {std::max(max.x, other.max.x), std::max(max.y, other.max.y), std::max(max.z, other.max.z)};
  }
  void AddPoint(Vector3 point) { Add({point, point}); }
  Bounds TransformedBy(const Matrix& matrix) const;  // the box around the transformed box
};

}  // namespace velden
