#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "cloth/collision/shapes.h"

namespace Quarn {

struct QnOBB;

// A box along the axes. Its corners, edges and faces are named by the codes of QnCollisionIds::AABB_VORONOI_ID.
struct QnAABB {
  QnVector3 minpos, maxpos;

  static constexpr uint32_t VERTEX_NUM = 8, EDGE_NUM = 12, PLANE_NUM = 6;
  static const QnAABB Empty, Zero;

  constexpr QnAABB() = default;
  constexpr QnAABB(const QnVector3& imin, const QnVector3& imax) : minpos(imin), maxpos(imax) {}
  QnAABB(std::span<const QnVector3> pvertex_list, int vertex_num);
  constexpr void initialize(const QnVector3& _min, const QnVector3& _max) { *this = {_min, _max}; }
  constexpr void setEmpty() { *this = Empty; }

  constexpr QnVector3 getCenter() const { return (minpos + maxpos) * 0.5f; }
  constexpr QnVector3 getInternalPos() const { return getCenter(); }
  constexpr QnVector3 getExtent() const { return maxpos - getCenter(); }
  constexpr QnVector3 getSize() const { return maxpos - minpos; }
  constexpr void getBoundingAABB(QnAABB& aabb) const { aabb = *this; }
  void getBoundingSphere(QnSphere& sphere) const { sphere = {getCenter(), getExtent().length()}; }
  void convertOBB(QnOBB& dest) const;

  // False, and zeros, for a code of another kind.
  bool getVertex(QnVector3& vertex_out, uint32_t VoronoiID) const;
  bool setVertex(const QnVector3& v, uint32_t VoronoiID);
  bool getEdge(QnVector3& p0, QnVector3& p1, uint32_t VoronoiID) const;  // from the lower to the upper end
  bool getEdge(QnLineSegment& edge_out, uint32_t VoronoiID) const {
    return getEdge(edge_out.p0, edge_out.p1, VoronoiID);
  }
  bool getSurfaceVertex(QnVector3& p0, QnVector3& p1, QnVector3& p2, QnVector3& p3, uint32_t VoronoiID) const;

  void getVertex(std::array<QnVector3, 8>& v) const;

  // The three faces on dir's side, as planes: normals and the distances that make normal * p + distance zero on them.
  void getCandidateSurfaceAABB(const QnVector3& dir, std::array<QnVector3, 3>& SurfaceNormals,
                               QnVector3& SurfaceDist) const;
  void getCandidateSurfaceAABBMirror(const QnVector3& dir, std::array<QnVector3, 3>& SurfaceNormals,
                                     QnVector3& SurfaceDist) const;  // with the normals reversed

  constexpr QnVector3 getSupport(const QnVector3& v) const {
    return QnVector3::each([](float d, float low, float high) { return d > 0 ? high : low; }, v, minpos, maxpos);
  }
  constexpr QnVector3 getSupportConst(const QnVector3& v) const { return getSupport(v); }

  constexpr void inflate(const QnVector3& v) { *this = {minpos.minimize(v), maxpos.maximize(v)}; }
  constexpr void inflate(const QnAABB& a) { *this = {minpos.minimize(a.minpos), maxpos.maximize(a.maxpos)}; }
  constexpr void inflate(const QnSphere& s) {
    inflate(s.getPos() - s.r);
    inflate(s.getPos() + s.r);
  }
  constexpr QnAABB getInflateAABB(const QnAABB& plus) const { return getMergeAABB(*this, plus); }
  static constexpr QnAABB getMergeAABB(QnAABB aabbA, const QnAABB& aabbB) {
    aabbA.inflate(aabbB);
    return aabbA;
  }

  friend constexpr QnAABB operator+(const QnAABB& a, const QnVector3& v) { return {a.minpos + v, a.maxpos + v}; }
  friend constexpr QnAABB operator-(const QnAABB& a, const QnVector3& v) { return {a.minpos - v, a.maxpos - v}; }
  friend constexpr bool operator==(const QnAABB& a, const QnAABB& b) = default;
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(minpos.x, minpos.y, minpos.z, maxpos.x, maxpos.y, maxpos.z); }
};

inline constexpr QnAABB QnAABB::Empty{QnVector3::Max, QnVector3::Min}, QnAABB::Zero{};

// A box along axes of its own: rows 0 to 2 of coord, around row 3. extent holds the half sizes.
struct QnOBB {
  struct SortElement {
    uint32_t id = 0;
    float value = 0;

    constexpr SortElement() = default;
    constexpr SortElement(uint32_t _id, float _value) : id(_id), value(_value) {}
  };

  QnMatrixEx coord;
  QnVector3 extent;

  constexpr QnOBB() = default;
  constexpr QnOBB(const QnVector3& iextent, const QnMatrixEx& icoord) : coord(icoord), extent(iextent) {}
  QnOBB(std::span<const QnVector3> pVertexList, int num, bool optimize);  // along the axes in which the points spread
  constexpr void initialize(const QnVector3& _extent, const QnMatrixEx& _coord) { *this = {_extent, _coord}; }
  constexpr void initialize(const QnOBB& obb) { *this = obb; }
  void initialize(const QnVector3& _extent, const QnQuaternion& qt, const QnVector3& _trans) {
    *this = {_extent, QnMatrixEx(qt, _trans)};
  }
  void initialize(const QnVector3& _extent, const QnVector3& _rot_radian_xyz, const QnVector3& _trans) {
    extent = _extent;
    coord.setRotTransXYZ(_rot_radian_xyz, _trans);
  }

  constexpr const QnMatrixEx& getMatrix() const { return coord; }
  QnMatrixEx getMatrixInverse() const { return coord.inverse(); }
  constexpr QnVector3 getPos() const { return coord.pos(); }
  constexpr QnVector3 getCenter() const { return coord.pos(); }
  constexpr QnVector3 getInternalPos() const { return coord.pos(); }
  constexpr const QnVector3& getExtent() const { return extent; }
  constexpr QnAABB getLocalAABB() const { return {-extent, extent}; }

  void getBoundingAABB(QnAABB& aabb) const;
  void getBoundingSphere(QnSphere& sphere) const;
  void getVertex(std::array<QnVector3, 8>& v_out) const;
  QnVector3 getSupport(const QnVector3& v) const;
  QnVector3 getSupportConst(const QnVector3& v) const { return getSupport(v); }

  QnOBB transform(const QnMatrixEx& matrix) const;  // takes the matrix's scale into the extent
  QnOBB transformFast(const QnMatrixEx& matrix) const { return {extent, coord * matrix}; }

  friend constexpr QnOBB operator+(QnOBB box, const QnVector3& v) {
    box.coord.m[3] = {box.getPos() + v, box.coord.m[3].w};
    return box;
  }
  friend constexpr QnOBB operator-(const QnOBB& box, const QnVector3& v) { return box + -v; }
  friend constexpr QnOBB operator*(const QnOBB& box, float scale) { return {box.extent * scale, box.coord}; }
};

inline void QnSphere::getBoundingAABB(QnAABB& aabb) const { aabb = {getPos() - r, getPos() + r}; }
inline void QnLineSegment::getBoundingAABB(QnAABB& aabb) const { aabb = {p0.minimize(p1), p0.maximize(p1)}; }
inline void QnCapsule::getBoundingAABB(QnAABB& aabb) const { aabb = {p0.minimize(p1) - r, p0.maximize(p1) + r}; }

}  // namespace Quarn
