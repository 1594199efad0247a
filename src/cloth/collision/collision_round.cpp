// What is nearest between spheres, capsules and boxes along axes of their own.
#include "cloth/collision/collision.h"

namespace Quarn {
namespace {

constexpr float kSamePlaceSq = 0.001f;  // below this squared distance, the way between two points is no direction

// Two balls, at the two points where the shapes' cores are nearest.
void Record(const QnSphere& ball0, const QnSphere& ball1, const QnVector3& normal, float distance, bool hit,
            QnContact* contact0, QnContact* contact1) {
  if (contact0 != nullptr) {
    contact0->initialize(ball0.getPos() + normal * ball0.r, normal, distance, 0, hit);
  }
  if (contact1 != nullptr) {
    contact1->initialize(ball1.getPos() - normal * ball1.r, -normal, distance, 0, hit);
  }
}

// Solved in the frame of the box, where the box lies along the axes.
template <class Shape>
bool MeetInBoxFrame(const QnOBB& obb, const Shape& shape, QnContact* boxContact, QnContact* shapeContact) {
  const bool hit =
      QnCollision::closest(obb.getLocalAABB(), shape.transformPos(obb.getMatrixInverse()), boxContact, shapeContact);
  for (QnContact* contact : {boxContact, shapeContact}) {
    if (contact != nullptr) {
      contact->pos = contact->pos.transform(obb.getMatrix());
      contact->normal = contact->normal.transformNormal(obb.getMatrix()).normalize();
    }
  }
  return hit;
}

}  // namespace

bool QnCollision::closest(const QnSphere& s0, const QnSphere& s1, QnContact* pSphere0Contact,
                          QnContact* pSphere1Contact) {
  const QnVector3 way = s1.getPos() - s0.getPos();
  const float distanceSq = way.lengthSq();
  const float reach = s0.r + s1.r;
  const bool hit = distanceSq <= reach * reach;
  if (distanceSq < kSamePlaceSq) {
    Record(s0, s1, QnVector3::AxisX, -reach, hit, pSphere0Contact, pSphere1Contact);
  } else {
    Record(s0, s1, way.normalizeFast(), QnMath::QN_SQRTES(distanceSq) - reach, hit, pSphere0Contact, pSphere1Contact);
  }
  return hit;
}

bool QnCollision::closest(const QnCapsule& cap, const QnSphere& sphere, QnContact* pCapsuleContact,
                          QnContact* pSphereContact) {
  const QnLineSegment axis = cap.getAxisFast();
  if (axis.isDegenerate(QnMath::QN_EPSILON)) {
    return closest(cap.getSpherePoint0(), sphere, pCapsuleContact, pSphereContact);
  }
  float t;
  const float distanceSq = sqrDistance(axis, sphere.getPos(), t);
  const QnVector3 pos = axis.getPos(t);
  QnVector3 way = sphere.getPos() - pos;
  if (distanceSq < kSamePlaceSq) {
    const QnVector3 along = axis.getDirNoNormalize().normalize();
    way = along.crossProduct(way).crossProduct(along);
  }
  const float distance = QnMath::QN_SQRTES(distanceSq) - (cap.r + sphere.r);
  Record({pos, cap.r}, sphere, way.normalize(), distance, distance <= 0, pCapsuleContact, pSphereContact);
  return distance <= 0;
}

bool QnCollision::closest(const QnCapsule& c0, const QnCapsule& c1, QnContact* pCapsule0Contact,
                          QnContact* pCapsule1Contact) {
  const QnLineSegment axis0 = c0.getAxisFast(), axis1 = c1.getAxisFast();
  if (axis1.isDegenerate(QnMath::QN_EPSILON)) {
    return closest(c0, c1.getSpherePoint0(), pCapsule0Contact, pCapsule1Contact);
  }
  if (axis0.isDegenerate(QnMath::QN_EPSILON)) {
    return closest(c0.getSpherePoint0(), c1, pCapsule0Contact, pCapsule1Contact);
  }
  float t0, t1;
  const float distanceSq = sqrDistance(axis0, axis1, t0, t1, QnMath::QN_COL_EPSILON);
  const QnVector3 pos0 = axis0.getPos(t0), pos1 = axis1.getPos(t1);
  QnVector3 way = pos1 - pos0;
  if (distanceSq < kSamePlaceSq) {  // any direction across the first axis
    const QnVector3 along = axis0.getDir();
    const bool isAlongX = QnMath::QN_FABSF(along.x) > 0.999f;
    way = along.crossProduct(isAlongX ? QnVector3::AxisY : QnVector3::AxisX).crossProduct(along);
  }
  const float distance = QnMath::QN_SQRTES(distanceSq) - (c0.r + c1.r);
  Record({pos0, c0.r}, {pos1, c1.r}, way.normalizeFast(), distance, distance <= 0, pCapsule0Contact, pCapsule1Contact);
  return distance <= 0;
}

bool QnCollision::closest(const QnOBB& obb, const QnSphere& sphere, QnContact* pOBBContact, QnContact* pSphereContact) {
  return MeetInBoxFrame(obb, sphere, pOBBContact, pSphereContact);
}

bool QnCollision::closest(const QnOBB& obb, const QnCapsule& cap, QnContact* pOBBContact, QnContact* pCapsuleContact) {
  return MeetInBoxFrame(obb, cap, pOBBContact, pCapsuleContact);
}

}  // namespace Quarn
