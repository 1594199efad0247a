// What is nearest between spheres, capsules and boxes along axes of their own.
#include "cloth/collision/collision.h"

namespace cloth {
namespace {

constexpr float SamePlaceSquared = 0.001f;  // below this squared distance, two points are too close to give a direction

// Two balls, at the two points where the shapes' cores are nearest.
void Record(const Sphere& ball0, const Sphere& ball1, const Vector3& normal, float distance, bool hit,
            Contact* contact0, Contact* contact1) {
  if (contact0 != nullptr) {
    contact0->Set(ball0.GetCenter() + normal * ball0.radius, normal, distance, 0, hit);
  }
  if (contact1 != nullptr) {
    contact1->Set(ball1.GetCenter() - normal * ball1.radius, -normal, distance, 0, hit);
  }
}

// Solved in the frame of the box, where the box lies along the axes.
template <class Shape>
bool MeetInBoxFrame(const OrientedBox& box, const Shape& shape, Contact* boxContact, Contact* shapeContact) {
  const bool hit = Collision::FindContact(box.GetLocalBox(), shape.TransformedRigidly(box.GetInverseMatrix()),
                                          boxContact, shapeContact);
  for (Contact* contact : {boxContact, shapeContact}) {
    if (contact != nullptr) {
      contact->point = contact->point.Transformed(box.GetMatrix());
      contact->normal = contact->normal.TransformedDirection(box.GetMatrix()).Normalized();
    }
  }
  return hit;
}

}  // namespace

bool Collision::FindContact(const Sphere& sphere0, const Sphere& sphere1, Contact* sphereContact0,
                            Contact* sphereContact1) {
  const Vector3 way = sphere1.GetCenter() - sphere0.GetCenter();
  const float squaredDistance = way.SquaredLength();
  const float reach = sphere0.radius + sphere1.radius;
  const bool hit = squaredDistance <= reach * reach;
  if (squaredDistance < SamePlaceSquared) {
    Record(sphere0, sphere1, Vector3::AxisX, -reach, hit, sphereContact0, sphereContact1);
  } else {
    Record(sphere0, sphere1, way.NormalizedOrUp(), std::sqrt(squaredDistance) - reach, hit, sphereContact0,
           sphereContact1);
  }
  return hit;
}

bool Collision::FindContact(const Capsule& capsule, const Sphere& sphere, Contact* capsuleContact,
                            Contact* sphereContact) {
  const LineSegment axis = capsule.GetAxis();
  if (axis.IsPoint(Math::SmallestFloat)) {
    return FindContact(capsule.GetStartSphere(), sphere, capsuleContact, sphereContact);
  }
  float t;
  const float squaredDistance = SquaredDistance(axis, sphere.GetCenter(), t);
  const Vector3 point = axis.GetPoint(t);
  Vector3 way = sphere.GetCenter() - point;
  if (squaredDistance < SamePlaceSquared) {
    const Vector3 along = axis.GetStartToEnd().Normalized();
    way = along.Cross(way).Cross(along);
  }
  const float distance = std::sqrt(squaredDistance) - (capsule.radius + sphere.radius);
  Record({point, capsule.radius}, sphere, way.Normalized(), distance, distance <= 0, capsuleContact, sphereContact);
  return distance <= 0;
}

bool Collision::FindContact(const Capsule& capsule0, const Capsule& capsule1, Contact* capsuleContact0,
                            Contact* capsuleContact1) {
  const LineSegment axis0 = capsule0.GetAxis(), axis1 = capsule1.GetAxis();
  if (axis1.IsPoint(Math::SmallestFloat)) {
    return FindContact(capsule0, capsule1.GetStartSphere(), capsuleContact0, capsuleContact1);
  }
  if (axis0.IsPoint(Math::SmallestFloat)) {
    return FindContact(capsule0.GetStartSphere(), capsule1, capsuleContact0, capsuleContact1);
  }
  float t0, t1;
  const float squaredDistance = SquaredDistance(axis0, axis1, t0, t1, Math::CollisionTolerance);
  const Vector3 point0 = axis0.GetPoint(t0), point1 = axis1.GetPoint(t1);
  Vector3 way = point1 - point0;
  if (squaredDistance < SamePlaceSquared) {  // any direction across the first axis
    const Vector3 along = axis0.GetDirection();
    const bool isAlongX = Math::Abs(along.x) > 0.999f;
    way = along.Cross(isAlongX ? Vector3::AxisY : Vector3::AxisX).Cross(along);
  }
  const float distance = std::sqrt(squaredDistance) - (capsule0.radius + capsule1.radius);
  Record({point0, capsule0.radius}, {point1, capsule1.radius}, way.NormalizedOrUp(), distance, distance <= 0,
         capsuleContact0, capsuleContact1);
  return distance <= 0;
}

bool Collision::FindContact(const OrientedBox& box, const Sphere& sphere, Contact* boxContact, Contact* sphereContact) {
  return MeetInBoxFrame(box, sphere, boxContact, sphereContact);
}

bool Collision::FindContact(const OrientedBox& box, const Capsule& capsule, Contact* boxContact,
                            Contact* capsuleContact) {
  return MeetInBoxFrame(box, capsule, boxContact, capsuleContact);
}

}  // namespace cloth
