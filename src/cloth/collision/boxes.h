#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "cloth/collision/shapes.h"

namespace cloth {

struct OrientedBox;

// A box along the axes. Its corners, edges and faces are named by the regions of CollisionIds::BoxRegion.
struct AlignedBox {
  Vector3 minCorner, maxCorner;

  static constexpr uint32_t CornerCount = 8, EdgeCount = 12, FaceCount = 6;
  static const AlignedBox Empty, Zero;

  constexpr AlignedBox() = default;
  constexpr AlignedBox(const Vector3& minCorner, const Vector3& maxCorner)
      : minCorner(minCorner), maxCorner(maxCorner) {}
  explicit AlignedBox(std::span<const Vector3> vertices);  // a box around them
  constexpr void Set(const Vector3& newMin, const Vector3& newMax) { *this = {newMin, newMax}; }
  constexpr void SetEmpty() { *this = Empty; }

  constexpr Vector3 GetCenter() const { return (minCorner + maxCorner) * 0.5f; }
  constexpr Vector3 GetInnerPoint() const { return GetCenter(); }
  constexpr Vector3 GetHalfSize() const { return maxCorner - GetCenter(); }
  constexpr Vector3 GetSize() const { return maxCorner - minCorner; }
  constexpr void GetBoundingBox(AlignedBox& box) const { box = *this; }
  void GetBoundingSphere(Sphere& sphere) const { sphere = {GetCenter(), GetHalfSize().Length()}; }
  void ConvertTo(OrientedBox& box) const;

  // For a region of another kind, these return false and give zeros.
  bool GetCorner(Vector3& corner, uint32_t region) const;
  bool SetCorner(const Vector3& corner, uint32_t region);
  bool GetEdge(Vector3& p0, Vector3& p1, uint32_t region) const;  // from the lower to the upper end
  bool GetEdge(LineSegment& edge, uint32_t region) const { return GetEdge(edge.p0, edge.p1, region); }
  bool GetFace(Vector3& p0, Vector3& p1, Vector3& p2, Vector3& p3, uint32_t region) const;

  void GetCorners(std::array<Vector3, 8>& corners) const;

  // The three faces on the direction's side, as planes: normals and the distances that make normal * p + distance zero
  // on them.
  void GetFacingPlanes(const Vector3& direction, std::array<Vector3, 3>& normals, Vector3& distances) const;
  void GetFacingPlanesReversed(const Vector3& direction, std::array<Vector3, 3>& normals,
                               Vector3& distances) const;  // with the opposite normals

  constexpr Vector3 GetFarthest(const Vector3& direction) const {
    return Vector3::PerComponent([](float d, float low, float high) { return d > 0 ? high : low; }, direction,
                                 minCorner, maxCorner);
  }

  // Grows until it also holds this.
  constexpr void Include(const Vector3& v) { *this = {minCorner.Minimum(v), maxCorner.Maximum(v)}; }
  constexpr void Include(const AlignedBox& a) {
    *this = {minCorner.Minimum(a.minCorner), maxCorner.Maximum(a.maxCorner)};
  }
  constexpr void Include(const Sphere& s) {
    Include(s.GetCenter() - s.radius);
    Include(s.GetCenter() + s.radius);
  }
  constexpr AlignedBox MergedWith(const AlignedBox& other) const { return Merge(*this, other); }
  static constexpr AlignedBox Merge(AlignedBox a, const AlignedBox& b) {
    a.Include(b);
    return a;
  }

  friend constexpr AlignedBox operator+(const AlignedBox& a, const Vector3& v) {
    return {a.minCorner + v, a.maxCorner + v};
  }
  friend constexpr AlignedBox operator-(const AlignedBox& a, const Vector3& v) {
    return {a.minCorner - v, a.maxCorner - v};
  }
  friend constexpr bool operator==(const AlignedBox& a, const AlignedBox& b) = default;
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const {
    return HashOf(minCorner.x, minCorner.y, minCorner.z, maxCorner.x, maxCorner.y, maxCorner.z);
  }
};

inline constexpr AlignedBox AlignedBox::Empty{Vector3::Highest, Vector3::Lowest}, AlignedBox::Zero{};

// A box along axes of its own: those of its frame, around the frame's position.
struct OrientedBox {
  Matrix frame;
  Vector3 halfSize;

  constexpr OrientedBox() = default;
  constexpr OrientedBox(const Vector3& halfSize, const Matrix& frame) : frame(frame), halfSize(halfSize) {}
  // Its axes follow the spread of the points, unless a box along the world's axes is smaller. The last argument is
  // ignored.
  OrientedBox(std::span<const Vector3> vertices, bool optimize);
  constexpr void Set(const Vector3& newHalfSize, const Matrix& newFrame) { *this = {newHalfSize, newFrame}; }
  constexpr void Set(const OrientedBox& box) { *this = box; }
  void Set(const Vector3& newHalfSize, const Quaternion& rotation, const Vector3& center) {
    *this = {newHalfSize, Matrix(rotation, center)};
  }
  void Set(const Vector3& newHalfSize, const Vector3& anglesXYZ, const Vector3& center) {  // in radians
    halfSize = newHalfSize;
    frame.SetPoseXYZ(anglesXYZ, center);
  }

  constexpr const Matrix& GetMatrix() const { return frame; }
  Matrix GetInverseMatrix() const { return frame.Inverse(); }
  constexpr Vector3 GetCenter() const { return frame.Position(); }
  constexpr Vector3 GetInnerPoint() const { return frame.Position(); }
  constexpr const Vector3& GetHalfSize() const { return halfSize; }
  constexpr AlignedBox GetLocalBox() const { return {-halfSize, halfSize}; }  // in the frame

  void GetBoundingBox(AlignedBox& box) const;
  void GetBoundingSphere(Sphere& sphere) const;
  void GetCorners(std::array<Vector3, 8>& corners) const;
  Vector3 GetFarthest(const Vector3& direction) const;

  OrientedBox Transformed(const Matrix& matrix) const;  // takes the matrix's scale into the size
  OrientedBox TransformedRigidly(const Matrix& matrix) const { return {halfSize, frame * matrix}; }

  friend constexpr OrientedBox operator+(OrientedBox box, const Vector3& v) {
    box.frame.rows[3] = {box.GetCenter() + v, box.frame.rows[3].w};
    return box;
  }
  friend constexpr OrientedBox operator-(const OrientedBox& box, const Vector3& v) { return box + -v; }
  friend constexpr OrientedBox operator*(const OrientedBox& box, float scale) {
    return {box.halfSize * scale, box.frame};
  }
};

inline void Sphere::GetBoundingBox(AlignedBox& box) const { box = {GetCenter() - radius, GetCenter() + radius}; }
inline void LineSegment::GetBoundingBox(AlignedBox& box) const { box = {p0.Minimum(p1), p0.Maximum(p1)}; }
inline void Capsule::GetBoundingBox(AlignedBox& box) const { box = {p0.Minimum(p1) - radius, p0.Maximum(p1) + radius}; }

}  // namespace cloth
