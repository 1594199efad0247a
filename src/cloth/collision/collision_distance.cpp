#include <limits>

#include "cloth/collision/collision.h"

namespace Quarn {
namespace {

using Ids = QnCollisionIds;

// A segment with its direction, which several steps of one query need.
struct Line {
  QnVector3 p0, p1, dir;
  float length;

  explicit Line(const QnLineSegment& ls)
      : p0(ls.p0), p1(ls.p1), dir(ls.getDir()), length((p1 - p0).innerProduct(dir)) {}

  float SqrDistance(const QnVector3& pos, float& t) const {
    const QnVector3 offset = pos - p0;
    t = QnMath::min(offset.innerProduct(dir), length);
    t = t <= 0 ? 0 : t;
    return (offset - dir * t).lengthSq();
  }
};

constexpr float kOpen = -1;  // a distance not known yet

float SqrDistanceOfSkew(const Line& p, const Line& q, float cosine, float& t0, float& t1) {
  const float e = (p.p0 - q.p0).innerProduct(q.dir);
  const float f = (q.p0 - p.p0).innerProduct(p.dir);
  const float spread = 1.0f - cosine * cosine;
  t0 = (cosine * e + f) / spread;
  t1 = (e + cosine * f) / spread;

  float distance = kOpen;
  if (t0 > p.length || t0 < 0) {  // the lines are nearest beyond an end of p
    const bool beyondEnd = t0 > p.length;
    const QnVector3& end = beyondEnd ? p.p1 : p.p0;
    t0 = beyondEnd ? p.length : 0;
    const float ratio = QnCollision::getLineRatio({q.p0, q.p1}, end);
    if (ratio > 1) {
      t1 = q.length;
      return p.SqrDistance(q.p1, t0);
    }
    if (ratio >= 0) {
      distance = q.SqrDistance(end, t1);
    } else {
      distance = p.SqrDistance(q.p0, t0);
      t1 = 0;
    }
  }
  if (t1 > q.length) {
    t1 = q.length;
    return p.SqrDistance(q.p1, t0);
  }
  if (t1 < 0) {
    t1 = 0;
    return p.SqrDistance(q.p0, t0);
  }
  return distance != kOpen ? distance : ((p.p0 + p.dir * t0) - (q.p0 + q.dir * t1)).lengthSq();
}

// Parallel segments are nearest all along their common stretch; the first end found within the other one is taken.
// lengthOfQ is as the caller measured it, to whom q may be the other way round.
float SqrDistanceOfParallel(const Line& p, const Line& q, float lengthOfQ, float& t0, float& t1) {
  const float a0 = p.p0.innerProduct(p.dir), a1 = p.p1.innerProduct(p.dir);
  const float b0 = q.p0.innerProduct(p.dir), b1 = q.p1.innerProduct(p.dir);
  if (b0 <= a0 && a0 <= b1) {
    t0 = 0;
    return q.SqrDistance(p.p0, t1);
  }
  if (b0 <= a1 && a1 <= b1) {
    t0 = p.length;
    return q.SqrDistance(p.p1, t1);
  }
  if (a0 <= b0 && a1 >= b1) {
    t1 = 0;
    return p.SqrDistance(q.p0, t0);
  }
  const bool pIsBehind = a0 > b1;
  t0 = pIsBehind ? 0 : p.length;
  t1 = pIsBehind ? lengthOfQ : 0;
  return pIsBehind ? (p.p0 - q.p1).lengthSq() : (p.p1 - q.p0).lengthSq();
}

// How far a point in a face's region is from the face.
float GapToFace(const QnAABB& box, uint32_t region, const QnVector3& pos) {
  switch (region) {
    case Ids::AABB_X_MIN_BIT:
      return box.minpos.x - pos.x;
    case Ids::AABB_X_MAX_BIT:
      return pos.x - box.maxpos.x;
    case Ids::AABB_Y_MIN_BIT:
      return box.minpos.y - pos.y;
    case Ids::AABB_Y_MAX_BIT:
      return pos.y - box.maxpos.y;
    case Ids::AABB_Z_MIN_BIT:
      return box.minpos.z - pos.z;
    case Ids::AABB_Z_MAX_BIT:
      return pos.z - box.maxpos.z;
    default:
      return QnMath::QN_FLT_MAX;
  }
}

}  // namespace

bool QnCollision::intersect(const QnVector3& pos, const QnAABB& aabb) {
  const QnVector3 &low = aabb.minpos, &high = aabb.maxpos;
  return !(pos.x < low.x || pos.x > high.x || pos.y < low.y || pos.y > high.y || pos.z < low.z || pos.z > high.z);
}

bool QnCollision::intersect(const QnAABB& aabb0, const QnAABB& aabb1) {
  const QnVector3 &low0 = aabb0.minpos, &high0 = aabb0.maxpos, &low1 = aabb1.minpos, &high1 = aabb1.maxpos;
  return !(low0.x > high1.x || high0.x < low1.x || low0.y > high1.y || high0.y < low1.y || low0.z > high1.z ||
           high0.z < low1.z);
}

bool QnCollision::intersect(const QnAABB& aabb, const QnLineSegment& ls, float& pLS_t) {
  pLS_t = 0;
  if (ls.isDegenerate(QnMath::QN_EPSILON)) {
    return intersect(ls.p0, aabb);
  }
  const QnVector3 u = ls.getDir();
  const QnVector3 r = QnCollisionUtil::getVec3ReciprocalSafe(u);
  const QnVector3 tA = (aabb.minpos - ls.p0) * r, tB = (aabb.maxpos - ls.p0) * r;
  const QnVector3 length = ls.getDirNoNormalize() * r;

  float entry = QnMath::QN_FLT_LOWEST, exit = QnMath::QN_FLT_MAX;
  for (const int axis : {AXIS_X, AXIS_Z, AXIS_Y}) {
    if (QnMath::QN_FABSF(u[axis]) < QnMath::QN_COL_EPSILON) {  // runs beside the two faces
      if (ls.p0[axis] < aabb.minpos[axis] || ls.p0[axis] > aabb.maxpos[axis]) {
        return false;
      }
      continue;
    }
    const float a = tA[axis], b = tB[axis], end = length[axis];
    if ((a < 0 && b < 0) || (a > end && b > end)) {
      return false;
    }
    entry = QnMath::max(entry, QnMath::min(a, b));
    exit = QnMath::min(exit, QnMath::max(a, b));
    if (entry > exit) {
      return false;
    }
  }
  pLS_t = entry;
  return true;
}

float QnCollision::sqrDistance(const QnLineSegment& ls, const QnVector3& pos, float& LS_t) {
  return Line(ls).SqrDistance(pos, LS_t);
}

float QnCollision::sqrDistance(const QnLineSegment& ls0, const QnLineSegment& ls1, float& pLS0_t, float& pLine1_t,
                               float FlatCheckEpsilon) {
  const Line p(ls0), q(ls1);
  const float cosine = p.dir.innerProduct(q.dir);
  if (!(1.0f - cosine * cosine <= FlatCheckEpsilon)) {
    return SqrDistanceOfSkew(p, q, cosine, pLS0_t, pLine1_t);
  }
  if (cosine >= 0) {
    return SqrDistanceOfParallel(p, q, q.length, pLS0_t, pLine1_t);
  }
  const Line reversed(QnLineSegment(ls1.p1, ls1.p0));
  const float distance = SqrDistanceOfParallel(p, reversed, q.length, pLS0_t, pLine1_t);
  pLine1_t = q.length - pLine1_t;
  return distance;
}

float QnCollision::sqrDistance(const QnAABB& aabb, const QnVector3& pos, QnVector3& NearPos) {
  NearPos = QnVector3::each([](float p, float low, float high) { return p > high  ? high
                                                                        : p < low ? low
                                                                                  : p; }, pos,
                            aabb.minpos, aabb.maxpos);
  return (pos - NearPos).lengthSq();
}

float QnCollision::sqrDistance(const QnAABB& aabb, const QnVector3& pos) {
  QnVector3 nearPos;
  return sqrDistance(aabb, pos, nearPos);
}

float QnCollision::sqrDistance(const QnAABB& aabb, const QnLineSegment& ls, float& pLS_t) {
  if (intersect(aabb, ls, pLS_t)) {
    return 0;
  }
  const float length = ls.getDirNoNormalize().length();
  const uint32_t region0 = getVoronoiId(aabb, ls.p0), region1 = getVoronoiId(aabb, ls.p1);
  const float gap0 = GapToFace(aabb, region0, ls.p0), gap1 = GapToFace(aabb, region1, ls.p1);
  const float gap = gap0 < gap1 ? gap0 : gap1;
  float onEdge;
  if (region0 == region1) {
    QnLineSegment edge;
    QnVector3 corner;
    if (aabb.getEdge(edge, region0)) {
      return sqrDistance(ls, edge, pLS_t, onEdge, QnMath::QN_COL_EPSILON);
    }
    if (aabb.getVertex(corner, region0)) {
      return sqrDistance(ls, corner, pLS_t);
    }
    if (region0 == Ids::AABB_VORONOI_INTERNAL) {
      return 0;
    }
    pLS_t = gap0 < gap1 ? 0 : length;
    return gap * gap;
  }

  // An end over a face, or a point beside one of the edges around the ends and around the middle.
  float best = gap * gap;
  pLS_t = gap0 < gap1 ? 0 : length;
  const auto tryEdges = [&](uint32_t region) {
    std::array<QnLineSegment, 4> edges;
    const uint32_t count = getAABBEdgeList(edges, aabb, region);
    bool found = false;
    for (uint32_t i = 0; i < count; ++i) {
      float t;
      const float distance = sqrDistance(ls, edges[i], t, onEdge, QnMath::QN_COL_EPSILON);
      if (distance < best) {
        best = distance;
        pLS_t = t;
        found = true;
      }
    }
    return found;
  };
  float t;
  sqrDistance(ls, aabb.getCenter(), t);
  tryEdges(getVoronoiId(aabb, ls.getPos(t)));
  tryEdges(region0);
  tryEdges(region1);
  while (tryEdges(getVoronoiId(aabb, ls.getPos(pLS_t)))) {  // none of them need be the nearest
  }
  return best;
}

float QnCollision::sqrDistance(const QnAABB& aabb, const QnLineSegment& ls) {
  float t;
  return sqrDistance(aabb, ls, t);
}

uint32_t QnCollision::closestSeparateAxis(float MinA, float MaxA, float MinB, float MaxB, float& depth,
                                          bool& FlgHitPlusDirection) {
  depth = 0;
  FlgHitPlusDirection = false;
  if ((MinA == MaxA && MinB == MaxB) || (MinA == MinB && MaxA == MaxB)) {
    return 2;
  }
  if (MinA >= MaxB) {
    depth = MinA - MaxB;
    return 0;
  }
  if (MaxA <= MinB) {
    depth = MinB - MaxA;
    FlgHitPlusDirection = true;
    return 0;
  }
  FlgHitPlusDirection = MinA - MaxB < MinB - MaxA;
  depth = FlgHitPlusDirection ? MinB - MaxA : MinA - MaxB;
  return 1;
}

uint32_t QnCollision::getVoronoiId(const QnAABB& aabb, const QnVector3& pos) {
  const auto side = [](float p, float low, float high) -> uint32_t { return p < low ? 1 : p > high ? 2 : 0; };
  return side(pos.x, aabb.minpos.x, aabb.maxpos.x) | side(pos.y, aabb.minpos.y, aabb.maxpos.y) << 2 |
         side(pos.z, aabb.minpos.z, aabb.maxpos.z) << 4;
}

uint32_t QnCollision::getAABBEdgeList(std::array<QnLineSegment, 4>& edge, const QnAABB& aabb, uint32_t VoronoiID) {
  QnVector3 c[4];
  if (aabb.getSurfaceVertex(c[0], c[1], c[2], c[3], VoronoiID)) {
    edge = {{{c[0], c[1]}, {c[1], c[2]}, {c[2], c[3]}, {c[3], c[0]}}};
    return 4;
  }
  if (aabb.getEdge(edge[0], VoronoiID)) {
    return 1;
  }
  if (aabb.getVertex(c[0], VoronoiID)) {
    aabb.getEdge(edge[0], VoronoiID & ~(Ids::AABB_X_MIN_BIT | Ids::AABB_X_MAX_BIT));
    aabb.getEdge(edge[1], VoronoiID & ~(Ids::AABB_Y_MIN_BIT | Ids::AABB_Y_MAX_BIT));
    aabb.getEdge(edge[2], VoronoiID & ~(Ids::AABB_Z_MIN_BIT | Ids::AABB_Z_MAX_BIT));
    return 3;
  }
  return 0;
}

}  // namespace Quarn
