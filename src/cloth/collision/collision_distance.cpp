#include <limits>

#include "cloth/collision/collision.h"

namespace cloth {
namespace {

using Ids = CollisionIds;

// A segment with its direction, which several steps of one query need.
struct Line {
  Vector3 p0, p1, direction;
  float length;

  explicit Line(const LineSegment& segment)
      : p0(segment.p0), p1(segment.p1), direction(segment.GetDirection()), length((p1 - p0).Dot(direction)) {}

  float SquaredDistance(const Vector3& point, float& t) const {
    const Vector3 offset = point - p0;
    t = Math::Min(offset.Dot(direction), length);
    t = t <= 0 ? 0 : t;
    return (offset - direction * t).SquaredLength();
  }
};

constexpr float Unknown = -1;  // a distance not known yet

float SquaredDistanceOfSkew(const Line& p, const Line& q, float cosine, float& t0, float& t1) {
  const float e = (p.p0 - q.p0).Dot(q.direction);
  const float f = (q.p0 - p.p0).Dot(p.direction);
  const float spread = 1.0f - cosine * cosine;
  t0 = (cosine * e + f) / spread;
  t1 = (e + cosine * f) / spread;

  float distance = Unknown;
  if (t0 > p.length || t0 < 0) {  // the lines are nearest beyond an end of p
    const bool beyondEnd = t0 > p.length;
    const Vector3& end = beyondEnd ? p.p1 : p.p0;
    t0 = beyondEnd ? p.length : 0;
    const float ratio = Collision::GetRatioOnLine({q.p0, q.p1}, end);
    if (ratio > 1) {
      t1 = q.length;
      return p.SquaredDistance(q.p1, t0);
    }
    if (ratio >= 0) {
      distance = q.SquaredDistance(end, t1);
    } else {
      distance = p.SquaredDistance(q.p0, t0);
      t1 = 0;
    }
  }
  if (t1 > q.length) {
    t1 = q.length;
    return p.SquaredDistance(q.p1, t0);
  }
  if (t1 < 0) {
    t1 = 0;
    return p.SquaredDistance(q.p0, t0);
  }
  return distance != Unknown ? distance : ((p.p0 + p.direction * t0) - (q.p0 + q.direction * t1)).SquaredLength();
}

// Parallel segments are equally near all along the stretch they share; the first end found within the other one is
// used. The caller may have reversed q, and passes the length that q had before, so that it can reverse t1 exactly.
float SquaredDistanceOfParallel(const Line& p, const Line& q, float lengthOfQ, float& t0, float& t1) {
  const float a0 = p.p0.Dot(p.direction), a1 = p.p1.Dot(p.direction);
  const float b0 = q.p0.Dot(p.direction), b1 = q.p1.Dot(p.direction);
  if (b0 <= a0 && a0 <= b1) {
    t0 = 0;
    return q.SquaredDistance(p.p0, t1);
  }
  if (b0 <= a1 && a1 <= b1) {
    t0 = p.length;
    return q.SquaredDistance(p.p1, t1);
  }
  if (a0 <= b0 && a1 >= b1) {
    t1 = 0;
    return p.SquaredDistance(q.p0, t0);
  }
  const bool pIsBehind = a0 > b1;
  t0 = pIsBehind ? 0 : p.length;
  t1 = pIsBehind ? lengthOfQ : 0;
  return pIsBehind ? (p.p0 - q.p1).SquaredLength() : (p.p1 - q.p0).SquaredLength();
}

// How far a point in a face's region is from the face.
float GapToFace(const AlignedBox& box, uint32_t region, const Vector3& point) {
  switch (region) {
    case Ids::BELOW_X:
      return box.minCorner.x - point.x;
    case Ids::ABOVE_X:
      return point.x - box.maxCorner.x;
    case Ids::BELOW_Y:
      return box.minCorner.y - point.y;
    case Ids::ABOVE_Y:
      return point.y - box.maxCorner.y;
    case Ids::BELOW_Z:
      return box.minCorner.z - point.z;
    case Ids::ABOVE_Z:
      return point.z - box.maxCorner.z;
    default:
      return std::numeric_limits<float>::max();
  }
}

}  // namespace

bool Collision::Intersect(const Vector3& point, const AlignedBox& box) {
  const Vector3 &low = box.minCorner, &high = box.maxCorner;
  return !(point.x < low.x || point.x > high.x || point.y < low.y || point.y > high.y || point.z < low.z ||
           point.z > high.z);
}

bool Collision::Intersect(const AlignedBox& box0, const AlignedBox& box1) {
  const Vector3 &low0 = box0.minCorner, &high0 = box0.maxCorner, &low1 = box1.minCorner, &high1 = box1.maxCorner;
  return !(low0.x > high1.x || high0.x < low1.x || low0.y > high1.y || high0.y < low1.y || low0.z > high1.z ||
           high0.z < low1.z);
}

bool Collision::Intersect(const AlignedBox& box, const LineSegment& segment, float& along) {
  along = 0;
  if (segment.IsPoint(Math::SmallestFloat)) {
    return Intersect(segment.p0, box);
  }
  const Vector3 u = segment.GetDirection();
  const Vector3 r = CollisionMath::GetReciprocals(u);
  const Vector3 tA = (box.minCorner - segment.p0) * r, tB = (box.maxCorner - segment.p0) * r;
  const Vector3 length = segment.GetStartToEnd() * r;

  float entry = std::numeric_limits<float>::lowest(), exit = std::numeric_limits<float>::max();
  for (const int axis : {AXIS_X, AXIS_Z, AXIS_Y}) {
    if (Math::Abs(u[axis]) < Math::CollisionTolerance) {  // runs beside the two faces
      if (segment.p0[axis] < box.minCorner[axis] || segment.p0[axis] > box.maxCorner[axis]) {
        return false;
      }
      continue;
    }
    const float a = tA[axis], b = tB[axis], end = length[axis];
    if ((a < 0 && b < 0) || (a > end && b > end)) {
      return false;
    }
    entry = Math::Max(entry, Math::Min(a, b));
    exit = Math::Min(exit, Math::Max(a, b));
    if (entry > exit) {
      return false;
    }
  }
  along = entry;
  return true;
}

float Collision::SquaredDistance(const LineSegment& segment, const Vector3& point, float& along) {
  return Line(segment).SquaredDistance(point, along);
}

float Collision::SquaredDistance(const LineSegment& segment0, const LineSegment& segment1, float& along0, float& along1,
                                 float parallelTolerance) {
  const Line p(segment0), q(segment1);
  const float cosine = p.direction.Dot(q.direction);
  if (!(1.0f - cosine * cosine <= parallelTolerance)) {
    return SquaredDistanceOfSkew(p, q, cosine, along0, along1);
  }
  if (cosine >= 0) {
    return SquaredDistanceOfParallel(p, q, q.length, along0, along1);
  }
  const Line reversed(LineSegment(segment1.p1, segment1.p0));
  const float distance = SquaredDistanceOfParallel(p, reversed, q.length, along0, along1);
  along1 = q.length - along1;
  return distance;
}

float Collision::SquaredDistance(const AlignedBox& box, const Vector3& point, Vector3& nearest) {
  nearest = Vector3::PerComponent([](float p, float low, float high) { return p > high  ? high
                                                                              : p < low ? low
                                                                                        : p; },
                                  point, box.minCorner, box.maxCorner);
  return (point - nearest).SquaredLength();
}

float Collision::SquaredDistance(const AlignedBox& box, const Vector3& point) {
  Vector3 nearest;
  return SquaredDistance(box, point, nearest);
}

float Collision::SquaredDistance(const AlignedBox& box, const LineSegment& segment, float& along) {
  if (Intersect(box, segment, along)) {
    return 0;
  }
  const float length = segment.GetStartToEnd().Length();
  const uint32_t region0 = GetRegion(box, segment.p0), region1 = GetRegion(box, segment.p1);
  const float gap0 = GapToFace(box, region0, segment.p0), gap1 = GapToFace(box, region1, segment.p1);
  const float gap = gap0 < gap1 ? gap0 : gap1;
  float onEdge;
  if (region0 == region1) {
    LineSegment edge;
    Vector3 corner;
    if (box.GetEdge(edge, region0)) {
      return SquaredDistance(segment, edge, along, onEdge, Math::CollisionTolerance);
    }
    if (box.GetCorner(corner, region0)) {
      return SquaredDistance(segment, corner, along);
    }
    if (region0 == Ids::INSIDE_BOX) {
      return 0;
    }
    along = gap0 < gap1 ? 0 : length;
    return gap * gap;
  }

  // An end over a face, or a point beside one of the edges around the ends and around the middle.
  float best = gap * gap;
  along = gap0 < gap1 ? 0 : length;
  const auto tryEdges = [&](uint32_t region) {
    std::array<LineSegment, 4> edges;
    const uint32_t count = GetEdgesOfRegion(edges, box, region);
    bool found = false;
    for (uint32_t i = 0; i < count; ++i) {
      float t;
      const float distance = SquaredDistance(segment, edges[i], t, onEdge, Math::CollisionTolerance);
      if (distance < best) {
        best = distance;
        along = t;
        found = true;
      }
    }
    return found;
  };
  float t;
  SquaredDistance(segment, box.GetCenter(), t);
  tryEdges(GetRegion(box, segment.GetPoint(t)));
  tryEdges(region0);
  tryEdges(region1);
  while (tryEdges(GetRegion(box, segment.GetPoint(along)))) {  // until no edge is nearer than the best so far
  }
  return best;
}

float Collision::SquaredDistance(const AlignedBox& box, const LineSegment& segment) {
  float t;
  return SquaredDistance(box, segment, t);
}

uint32_t Collision::CompareIntervals(float minA, float maxA, float minB, float maxB, float& depth, bool& forwards) {
  depth = 0;
  forwards = false;
  if ((minA == maxA && minB == maxB) || (minA == minB && maxA == maxB)) {
    return 2;
  }
  if (minA >= maxB) {
    depth = minA - maxB;
    return 0;
  }
  if (maxA <= minB) {
    depth = minB - maxA;
    forwards = true;
    return 0;
  }
  forwards = minA - maxB < minB - maxA;
  depth = forwards ? minB - maxA : minA - maxB;
  return 1;
}

uint32_t Collision::GetRegion(const AlignedBox& box, const Vector3& point) {
  const auto side = [](float p, float low, float high) -> uint32_t { return p < low ? 1 : p > high ? 2 : 0; };
  return side(point.x, box.minCorner.x, box.maxCorner.x) | side(point.y, box.minCorner.y, box.maxCorner.y) << 2 |
         side(point.z, box.minCorner.z, box.maxCorner.z) << 4;
}

uint32_t Collision::GetEdgesOfRegion(std::array<LineSegment, 4>& edge, const AlignedBox& box, uint32_t region) {
  Vector3 c[4];
  if (box.GetFace(c[0], c[1], c[2], c[3], region)) {
    edge = {{{c[0], c[1]}, {c[1], c[2]}, {c[2], c[3]}, {c[3], c[0]}}};
    return 4;
  }
  if (box.GetEdge(edge[0], region)) {
    return 1;
  }
  if (box.GetCorner(c[0], region)) {
    box.GetEdge(edge[0], region & ~(Ids::BELOW_X | Ids::ABOVE_X));
    box.GetEdge(edge[1], region & ~(Ids::BELOW_Y | Ids::ABOVE_Y));
    box.GetEdge(edge[2], region & ~(Ids::BELOW_Z | Ids::ABOVE_Z));
    return 3;
  }
  return 0;
}

}  // namespace cloth
