#include "cloth/collision/collision.h"

namespace Quarn {
namespace {

constexpr uint32_t LowerSide(int axis) { return 1u << (2 * axis); }
constexpr uint32_t UpperSide(int axis) { return 2u << (2 * axis); }

QnVector3 NearestOn(const QnLineSegment& edge, const QnVector3& pos) {
  float t;
  QnCollision::sqrDistance(edge, pos, t);
  return edge.getPos(t);
}

// Two boxes, and where to write what was found. Normals and distances lead from the first to the second.
struct BoxPair {
  const QnAABB &box0, &box1;
  QnContact *contact0, *contact1;
  bool wantsPoints;

  // Per axis, from one box's upper side to the other's lower side: the larger of the two is the way to part them.
  QnVector3 above = box1.minpos - box0.maxpos, below = box0.minpos - box1.maxpos;

  bool Overlapping() const {
    const int up = QnCollisionUtil::getVec3MaxElementID(above), down = QnCollisionUtil::getVec3MaxElementID(below);
    return above[up] > below[down] ? Faces(up, true, above[up], true) : Faces(down, false, below[down], true);
  }

  bool Apart() const {
    const QnVector3 offset = box1.getCenter() - box0.getCenter();
    uint32_t facing0 = 0, facing1 = 0;  // what of each box the other one sees: a face, an edge or a corner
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
      const float up = QnMath::QN_FABSF(above[lastAxis]), down = QnMath::QN_FABSF(below[lastAxis]);
      return Faces(lastAxis, up < down, up < down ? up : down, false);
    }
    if (apart == 3) {
      return Points(box0.getSupport(offset), box1.getSupport(-offset));
    }
    QnLineSegment edge0, edge1;
    box0.getEdge(edge0, facing0);
    box1.getEdge(edge1, facing1);
    if (edge0.isDegenerate(QnMath::QN_EPSILON)) {
      return Points(edge0.p0, NearestOn(edge1, edge0.p0));
    }
    if (edge1.isDegenerate(QnMath::QN_EPSILON)) {
      return Points(NearestOn(edge0, edge1.p0), edge1.p0);
    }
    float t0, t1;
    QnCollision::sqrDistance(edge0, edge1, t0, t1, QnMath::QN_COL_EPSILON);
    return Points(edge0.getPos(t0), edge1.getPos(t1));
  }

 private:
  bool Faces(int axis, bool upwards, float distance, bool hit) const {
    QnVector3 normal;
    normal[axis] = upwards ? 1.0f : -1.0f;
    const QnVector3 pos0 = wantsPoints ? PointOnFace(axis, upwards, normal * distance, hit) : QnVector3::Zero;
    return Write(pos0, pos0 + normal * distance, normal, distance, hit);
  }

  bool Points(const QnVector3& pos0, const QnVector3& pos1) const {
    const QnVector3 way = pos1 - pos0;
    return Write(pos0, pos1, way.normalize(), way.length(), false);
  }

  // A point of the first box's face that has the second box's face right before it: a corner of either face if one will
  // do, else the middle of what the faces share.
  QnVector3 PointOnFace(int axis, bool upwards, const QnVector3& toOther, bool hit) const {
    QnVector3 corners[2][4];
    const uint32_t code0 = upwards ? UpperSide(axis) : LowerSide(axis);
    const uint32_t code1 = upwards ? LowerSide(axis) : UpperSide(axis);
    box0.getSurfaceVertex(corners[0][0], corners[0][1], corners[0][2], corners[0][3], code0);
    box1.getSurfaceVertex(corners[1][0], corners[1][1], corners[1][2], corners[1][3], code1);
    for (int i = 0; i < 8; ++i) {
      const int side = hit ? i % 2 : i / 4, k = hit ? i / 2 : i % 4;  // overlapping boxes take turns
      const QnAABB& other = side == 0 ? box1 : box0;
      QnVector3 corner = corners[side][k];
      if (!hit) {
        corner[axis] = other.minpos[axis];  // only the other two axes count
      }
      if (QnCollision::intersect(corner, other)) {
        return side == 0 ? corners[0][k] : corners[1][k] - toOther;
      }
    }
    QnVector3 middle = (box0.minpos.maximize(box1.minpos) + box0.maxpos.minimize(box1.maxpos)) * 0.5f;
    middle[axis] = corners[0][0][axis];
    return middle;
  }

  bool Write(const QnVector3& pos0, const QnVector3& pos1, const QnVector3& normal, float distance, bool hit) const {
    const QnVector3 none;
    if (contact0 != nullptr) contact0->initialize(wantsPoints ? pos0 : none, normal, distance, 0, hit);
    if (contact1 != nullptr) contact1->initialize(wantsPoints ? pos1 : none, -normal, distance, 0, hit);
    return hit;
  }
};

}  // namespace

bool QnCollision::closest(const QnAABB& aabb0, const QnAABB& aabb1, QnContact* pAABBContact0, QnContact* pAABBContact1,
                          bool FlgOutputHitPos, bool FlgCheckNoHitResult) {
  const BoxPair pair{aabb0, aabb1, pAABBContact0, pAABBContact1, FlgOutputHitPos};
  if (intersect(aabb0, aabb1)) {
    return pair.Overlapping();
  }
  return FlgCheckNoHitResult && pair.Apart();
}

}  // namespace Quarn
