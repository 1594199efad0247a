#include "cloth/collision/boxes.h"

#include <bit>
#include <stdexcept>
#include <utility>

namespace Quarn {
namespace {

using Ids = QnCollisionIds;

std::span<const QnVector3> First(std::span<const QnVector3> points, int count) {
  if (count < 0 || static_cast<std::size_t>(count) > points.size()) {
    throw std::out_of_range("fewer points than announced");
  }
  return points.first(count);
}

// On how many axes a code names a side; a face has one, an edge two, a corner three. 0 if it is no code of a box.
int SidesIn(uint32_t code) {
  const bool bothSides = (code & code >> 1 & 0b010101) != 0;
  return bothSides || code > 63 ? 0 : std::popcount(code);
}

// The minimum on an axis that the code doesn't name.
QnVector3 CornerOf(const QnAABB& box, uint32_t code) {
  return {code & Ids::AABB_X_MAX_BIT ? box.maxpos.x : box.minpos.x,
          code & Ids::AABB_Y_MAX_BIT ? box.maxpos.y : box.minpos.y,
          code & Ids::AABB_Z_MAX_BIT ? box.maxpos.z : box.minpos.z};
}

}  // namespace

QnSphere::QnSphere(std::span<const QnVector3> pVertexList, int num) {
  const QnVector3 center = QnAABB(pVertexList, num).getCenter();
  float radiusSq = 0;
  for (const QnVector3& point : First(pVertexList, num)) {
    radiusSq = QnMath::max(radiusSq, (point - center).lengthSq());
  }
  *this = {center, QnMath::QN_SQRTES(radiusSq)};
}

QnAABB::QnAABB(std::span<const QnVector3> pvertex_list, int vertex_num) : QnAABB(Empty) {
  for (const QnVector3& point : First(pvertex_list, vertex_num)) {
    inflate(point);
  }
}

void QnAABB::convertOBB(QnOBB& dest) const { dest = {getExtent(), QnMatrixEx(QnQuaternion::Identity, getCenter())}; }

bool QnAABB::getVertex(QnVector3& vertex_out, uint32_t VoronoiID) const {
  const bool isCorner = SidesIn(VoronoiID) == 3;
  vertex_out = isCorner ? CornerOf(*this, VoronoiID) : QnVector3::Zero;
  return isCorner;
}

bool QnAABB::setVertex(const QnVector3& v, uint32_t VoronoiID) {
  if (SidesIn(VoronoiID) != 3) {
    return false;
  }
  (VoronoiID & Ids::AABB_X_MAX_BIT ? maxpos : minpos).x = v.x;
  (VoronoiID & Ids::AABB_Y_MAX_BIT ? maxpos : minpos).y = v.y;
  (VoronoiID & Ids::AABB_Z_MAX_BIT ? maxpos : minpos).z = v.z;
  return true;
}

bool QnAABB::getEdge(QnVector3& p0, QnVector3& p1, uint32_t VoronoiID) const {
  if (SidesIn(VoronoiID) != 2) {
    p0 = p1 = QnVector3::Zero;
    return false;
  }
  const uint32_t freeAxis = VoronoiID < Ids::AABB_Z_MIN_BIT                           ? Ids::AABB_Z_MAX_BIT
                            : VoronoiID & (Ids::AABB_X_MIN_BIT | Ids::AABB_X_MAX_BIT) ? Ids::AABB_Y_MAX_BIT
                                                                                      : Ids::AABB_X_MAX_BIT;
  p0 = CornerOf(*this, VoronoiID);
  p1 = CornerOf(*this, VoronoiID | freeAxis);
  return true;
}

bool QnAABB::getSurfaceVertex(QnVector3& p0, QnVector3& p1, QnVector3& p2, QnVector3& p3, uint32_t VoronoiID) const {
  constexpr uint32_t X = Ids::AABB_X_MAX_BIT, Y = Ids::AABB_Y_MAX_BIT, Z = Ids::AABB_Z_MAX_BIT;
  constexpr uint32_t corners[6][4] = {
      {0, Z, Y | Z, Y}, {X, X | Z, X | Y | Z, X | Y}, {0, Z, X | Z, X}, {Y, Y | Z, X | Y | Z, X | Y},
      {0, X, X | Y, Y}, {Y | Z, X | Y | Z, X | Z, Z},
  };
  if (SidesIn(VoronoiID) != 1) {
    p0 = p1 = p2 = p3 = QnVector3::Zero;
    return false;
  }
  const auto& face = corners[std::countr_zero(VoronoiID)];
  p0 = CornerOf(*this, face[0]);
  p1 = CornerOf(*this, face[1]);
  p2 = CornerOf(*this, face[2]);
  p3 = CornerOf(*this, face[3]);
  return true;
}

void QnAABB::getVertex(std::array<QnVector3, 8>& v) const {
  getSurfaceVertex(v[0], v[1], v[2], v[3], Ids::AABB_Y_MIN_BIT);
  getSurfaceVertex(v[4], v[5], v[6], v[7], Ids::AABB_Y_MAX_BIT);
}

void QnAABB::getCandidateSurfaceAABB(const QnVector3& dir, std::array<QnVector3, 3>& SurfaceNormals,
                                     QnVector3& SurfaceDist) const {
  SurfaceNormals = {};
  for (int axis = 0; axis < 3; ++axis) {
    const bool lower = dir[axis] < 0;
    SurfaceNormals[axis][axis] = lower ? -1.0f : 1.0f;
    SurfaceDist[axis] = lower ? minpos[axis] : -maxpos[axis];
  }
}

void QnAABB::getCandidateSurfaceAABBMirror(const QnVector3& dir, std::array<QnVector3, 3>& SurfaceNormals,
                                           QnVector3& SurfaceDist) const {
  getCandidateSurfaceAABB(dir, SurfaceNormals, SurfaceDist);
  for (QnVector3& normal : SurfaceNormals) {
    normal = -normal;
  }
}

QnOBB::QnOBB(std::span<const QnVector3> pVertexList, int num, bool) {
  const std::span<const QnVector3> points = First(pVertexList, num);
  const float n = 1.0f / static_cast<float>(num);
  QnVector3 mean;
  for (const QnVector3& p : points) {
    mean += p;
  }
  mean = mean * n;

  float covariance[3][3] = {}, vectors[3][3], values[3];
  for (int i = 0; i < 3; ++i) {
    for (int j = i; j < 3; ++j) {
      float sum = 0;
      for (const QnVector3& p : points) {
        sum += (p[i] - mean[i]) * (p[j] - mean[j]);
      }
      covariance[i][j] = covariance[j][i] = n * sum;
    }
  }
  QnMath::calcJacobi(covariance, vectors, values);

  SortElement order[3] = {{0, values[0]}, {1, values[1]}, {2, values[2]}};
  for (const int i : {1, 0, 1}) {  // the widest first; equals stay in order
    if (order[i].value < order[i + 1].value) {
      std::swap(order[i], order[i + 1]);
    }
  }

  QnVector3 center;
  for (int k = 0; k < 3; ++k) {
    const uint32_t id = order[k].id;
    const QnVector3 axis(vectors[0][id], vectors[1][id], vectors[2][id]);
    float low = QnMath::QN_FLT_MAX, high = QnMath::QN_FLT_LOWEST;
    for (const QnVector3& p : points) {
      const float t = axis.innerProduct(p);
      low = low > t ? t : low;
      high = high < t ? t : high;
    }
    extent[k] = (high - low) * 0.5f;
    center += (low + high) * 0.5f * axis;
    coord.m[k] = axis;
  }
  coord.m[3] = {center, 1};

  const QnAABB upright(points, num);
  const QnVector3 half = upright.getExtent();
  if (half.x * half.y * half.z < extent.x * extent.y * extent.z) {
    upright.convertOBB(*this);
  }
}

void QnOBB::getVertex(std::array<QnVector3, 8>& v_out) const {
  const QnAABB local = getLocalAABB();
  local.getSurfaceVertex(v_out[0], v_out[1], v_out[2], v_out[3], Ids::AABB_Z_MIN_BIT);
  for (int i = 0; i < 4; ++i) {
    v_out[i + 4] = QnVector3(v_out[i].x, v_out[i].y, extent.z).transform(coord);
    v_out[i] = v_out[i].transform(coord);
  }
}

void QnOBB::getBoundingAABB(QnAABB& aabb) const {
  std::array<QnVector3, 8> corners;
  getVertex(corners);
  aabb = QnAABB(corners, 8);
}

void QnOBB::getBoundingSphere(QnSphere& sphere) const {
  sphere = {getPos(), QnCollisionUtil::getMatrixScaleMaxScalar(coord) * extent.length()};
}

QnVector3 QnOBB::getSupport(const QnVector3& v) const {
  const QnVector3 direction = v.lengthSq() == 0 ? QnVector3::One : v;
  return getLocalAABB().getSupport(direction.transformNormal(getMatrixInverse())).transform(coord);
}

QnOBB QnOBB::transform(const QnMatrixEx& matrix) const {
  QnMatrixEx turn = matrix;
  QnVector3 scaled = extent;
  for (int i = 0; i < 3; ++i) {
    scaled[i] *= matrix.m[i].length();
    turn.m[i] = matrix.m[i].normalizeFast();
  }
  return {scaled, coord * turn};
}

}  // namespace Quarn
