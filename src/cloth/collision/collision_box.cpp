// What is nearest between a box along the axes and a point, a sphere, a segment or a capsule.
#include "cloth/collision/collision.h"

namespace Quarn {
namespace {

// The smallest push that parts a segment from a box it runs through: along the box's axes, or across the segment.
struct Push {
  QnVector3 normal;
  float depth = QnMath::QN_FLT_LOWEST;  // negative

  Push(const QnAABB& box, const QnLineSegment& ls) {
    const QnVector3 half = box.getExtent(), dir = ls.getDir();
    const QnVector3 e0 = ls.p0 - box.getCenter(), e1 = ls.p1 - box.getCenter();
    for (int k = 0; k < 3; ++k) {
      QnVector3 unit;
      unit[k] = 1;
      QnVector3 across = unit.crossProduct(dir).normalize();
      if (across.lengthSq() < QnMath::QN_EPSILON) {
        continue;
      }
      if (QnCollision::isFlatFaceCullingTarget(dir, across)) {
        across = -across;
      }
      QnVector3 sides = across.abs() * half;
      sides[k] = 0;
      const float radius = sides.x + sides.y + sides.z;
      const float p = e0.innerProduct(across), q = e1.innerProduct(across);
      float overlap;
      bool forwards;
      QnCollision::closestSeparateAxis(QnMath::min(p, q), QnMath::max(p, q), -radius, radius, overlap, forwards);
      Offer(forwards ? across : -across, overlap);
    }

    QnAABB bounds;
    ls.getBoundingAABB(bounds);
    QnContact contact;
    QnCollision::closest(bounds, box, &contact, nullptr, false, true);
    Offer(contact.normal, contact.distance);
  }

 private:
  void Offer(const QnVector3& direction, float distance) {
    if (distance >= depth) {
      normal = direction;
      depth = distance;
    }
  }
};

}  // namespace

bool QnCollision::closestCommon(const QnAABB& aabb, const QnVector3& pos, QnContact* pAABBContact) {
  QnVector3 near;
  const float distanceSq = sqrDistance(aabb, pos, near);
  if (distanceSq < QnMath::QN_EPSILON) {
    return true;
  }
  if (pAABBContact != nullptr) {
    const float distance = QnMath::QN_SQRTES(distanceSq);
    pAABBContact->initialize(near, (pos - near) * (1.0f / distance), distance, 0, false);
  }
  return false;
}

bool QnCollision::closest(const QnAABB& aabb, const QnVector3& pos, QnContact* pAABBContact) {
  if (!closestCommon(aabb, pos, pAABBContact)) {
    return false;
  }
  if (pAABBContact != nullptr) {
    std::array<QnVector3, 3> normals;
    QnVector3 planes, distances;
    aabb.getCandidateSurfaceAABB(pos - aabb.getCenter(), normals, planes);
    distance3(normals, planes, pos, distances);
    const int face = QnCollisionUtil::getVec3MaxElementID(distances);
    const float distance = distances[face];
    pAABBContact->initialize(pos - normals[face] * distance, normals[face], distance, 0, true);
  }
  return true;
}

bool QnCollision::closest(const QnSphere& sphere, const QnAABB& aabb, QnContact* pSphereContact,
                          QnContact* pAABBContact) {
  QnContact center;
  closest(aabb, sphere.getPos(), &center);
  const float gap = center.distance - sphere.r;
  const bool hit = gap <= 0;
  if (pSphereContact != nullptr) {
    pSphereContact->initialize(sphere.getPos() - center.normal * sphere.r, -center.normal, gap, 0, hit);
  }
  if (pAABBContact != nullptr) {
    pAABBContact->initialize(center.pos, center.normal, gap, 0, hit);
  }
  return hit;
}

bool QnCollision::closest(const QnAABB& aabb, const QnLineSegment& ls, QnContact* pAABBContact, float& pLine_t) {
  if (ls.isDegenerate(QnMath::QN_EPSILON)) {
    pLine_t = 0;
    return closest(aabb, ls.p0, pAABBContact);
  }
  if (!intersect(aabb, ls, pLine_t)) {
    sqrDistance(aabb, ls, pLine_t);
    return pAABBContact != nullptr && closest(aabb, ls.getPos(pLine_t), pAABBContact);
  }

  const Push push(aabb, ls);
  const QnLineSegment parted = ls + push.normal * (push.depth * 1.1f);  // a little further, to be clear of the box
  sqrDistance(aabb, parted, pLine_t);
  if (pAABBContact != nullptr) {
    QnContact contact;
    closest(aabb, parted.getPos(pLine_t), &contact);
    pAABBContact->initialize(contact.pos, -push.normal, push.depth, 0, true);
  }
  return true;
}

bool QnCollision::closest(const QnAABB& aabb, const QnLineSegment& ls, QnContact* pAABBContact, QnContact* pLsContact) {
  QnContact contact;
  float t;
  const bool hit = closest(aabb, ls, &contact, t);
  if (pAABBContact != nullptr) {
    *pAABBContact = contact;
  }
  if (pLsContact != nullptr) {
    pLsContact->initialize(ls.getPos(t), -contact.normal, contact.distance, contact.toi, contact.bFind);
  }
  return hit;
}

bool QnCollision::closest(const QnAABB& aabb, const QnCapsule& cap, QnContact* pAABBContact,
                          QnContact* pCapsuleContact) {
  if (cap.getAxisFast().isDegenerate(QnMath::QN_COL_EPSILON)) {
    return closest(cap.getSpherePoint0(), aabb, pCapsuleContact, pAABBContact);
  }
  QnContact axis;
  float t;
  closest(aabb, cap.getAxisFast(), &axis, t);
  const float gap = axis.distance - cap.r;
  const bool hit = axis.distance < cap.r;
  if (pAABBContact != nullptr) {
    pAABBContact->initialize(axis.pos, axis.normal, gap, 0, hit);
  }
  if (pCapsuleContact != nullptr) {
    pCapsuleContact->initialize(axis.pos + axis.normal * gap, -axis.normal, gap, 0, hit);
  }
  return hit;
}

}  // namespace Quarn
