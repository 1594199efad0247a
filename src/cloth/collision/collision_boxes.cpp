#include "cloth/collision/collision.h"

namespace cloth {
namespace {

constexpr uint32_t LowerSide(int axis) { return 1u << (2 * axis); }
constexpr uint32_t UpperSide(int axis) { return 2u << (2 * axis); }

Vector3 NearestOn(const LineSegment& edge, const Vector3& point) {
  float t;
  Collision::SquaredDistance(edge, point, t);
  return edge.GetPoint(t);
}

// Two boxes, and where to write what was found. Normals and distances lead from the first to the second.
struct BoxPair {
  const AlignedBox &box0, &box1;
  Contact *contact0, *contact1;
  bool wantsPoints;

  // For each axis, the distances from one box's upper side to the other's lower side. The larger one is the way to
  // separate them.
  Vector3 above = box1.minCorner - box0.maxCorner, below = box0.minCorner - box1.maxCorner;

  bool Overlapping() const {
    const int up = CollisionMath::GetLargestAxis(above), down = CollisionMath::GetLargestAxis(below);
    return above[up] > below[down] ? Faces(up, true, above[up], true) : Faces(down, false, below[down], true);
  }

  bool Apart() const {
    const Vector3 offset = box1.GetCenter() - box0.GetCenter();
    uint32_t facing0 = 0, facing1 = 0;  // the part of each box that faces the other one: a face, an edge or a corner
    int apart = 0, lastAxis = 0;
    for (int axis = 0; axis < 3; ++axis) {
      if (above[axis] > 0 || below[axis] > 0) {
        ++apart;
        lastAxis = axis;
        facing0 |= offset[axis] < 0 ? LowerSide(axis) : UpperSide(axis);
        facing1 |= offset[axis] < 0 ? UpperSide(axis) : LowerSide(axis);
      }
    }
    if (apart == 1) {
      const float up = Math::Abs(above[lastAxis]), down = Math::Abs(below[lastAxis]);
      return Faces(lastAxis, up < down, up < down ? up : down, false);
    }
    if (apart == 3) {
      return Points(box0.GetFarthest(offset), box1.GetFarthest(-offset));
    }
    LineSegment edge0, edge1;
    box0.GetEdge(edge0, facing0);
    box1.GetEdge(edge1, facing1);
    if (edge0.IsPoint(Math::SmallestFloat)) {
      return Points(edge0.p0, NearestOn(edge1, edge0.p0));
    }
    if (edge1.IsPoint(Math::SmallestFloat)) {
      return Points(NearestOn(edge0, edge1.p0), edge1.p0);
    }
    float t0, t1;
    Collision::SquaredDistance(edge0, edge1, t0, t1, Math::CollisionTolerance);
    return Points(edge0.GetPoint(t0), edge1.GetPoint(t1));
  }

 private:
  bool Faces(int axis, bool upwards, float distance, bool hit) const {
    Vector3 normal;
    normal[axis] = upwards ? 1.0f : -1.0f;
    const Vector3 point0 = wantsPoints ? PointOnFace(axis, upwards, normal * distance, hit) : Vector3::Zero;
    return Write(point0, point0 + normal * distance, normal, distance, hit);
  }

  bool Points(const Vector3& point0, const Vector3& point1) const {
    const Vector3 way = point1 - point0;
    return Write(point0, point1, way.Normalized(), way.Length(), false);
  }

  // A point of the first box's face that lies opposite the second box's face: a corner of either face if possible, else
  // the middle of the area that the faces share.
  Vector3 PointOnFace(int axis, bool upwards, const Vector3& toOther, bool hit) const {
    Vector3 corners[2][4];
    const uint32_t code0 = upwards ? UpperSide(axis) : LowerSide(axis);
    const uint32_t code1 = upwards ? LowerSide(axis) : UpperSide(axis);
    box0.GetFace(corners[0][0], corners[0][1], corners[0][2], corners[0][3], code0);
    box1.GetFace(corners[1][0], corners[1][1], corners[1][2], corners[1][3], code1);
    for (int i = 0; i < 8; ++i) {
      const int side = hit ? i % 2 : i / 4, k = hit ? i / 2 : i % 4;  // overlapping boxes take turns
      const AlignedBox& other = side == 0 ? box1 : box0;
      Vector3 corner = corners[side][k];
      if (!hit) {
        corner[axis] = other.minCorner[axis];  // only the other two axes count
      }
      if (Collision::Intersect(corner, other)) {
        return side == 0 ? corners[0][k] : corners[1][k] - toOther;
      }
    }
    Vector3 middle = (box0.minCorner.Maximum(box1.minCorner) + box0.maxCorner.Minimum(box1.maxCorner)) * 0.5f;
    middle[axis] = corners[0][0][axis];
    return middle;
  }

  bool Write(const Vector3& point0, const Vector3& point1, const Vector3& normal, float distance, bool hit) const {
    const Vector3 none;
    if (contact0 != nullptr) contact0->Set(wantsPoints ? point0 : none, normal, distance, 0, hit);
    if (contact1 != nullptr) contact1->Set(wantsPoints ? point1 : none, -normal, distance, 0, hit);
    return hit;
  }
};

}  // namespace

bool Collision::FindContact(const AlignedBox& box0, const AlignedBox& box1, Contact* boxContact0, Contact* boxContact1,
                            bool wantsPoints, bool evenApart) {
  const BoxPair pair{box0, box1, boxContact0, boxContact1, wantsPoints};
  if (Intersect(box0, box1)) {
    return pair.Overlapping();
  }
  return evenApart && pair.Apart();
}

}  // namespace cloth
