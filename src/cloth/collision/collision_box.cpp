// What is nearest between a box along the axes and a point, a sphere, a segment or a capsule.
#include "cloth/collision/collision.h"

namespace cloth {
namespace {

// The smallest push that separates a segment from a box it runs through: along the box's axes, or across the segment.
struct Push {
  Vector3 normal;
  float depth = std::numeric_limits<float>::lowest();  // negative

  Push(const AlignedBox& box, const LineSegment& segment) {
    const Vector3 half = box.GetHalfSize(), direction = segment.GetDirection();
    const Vector3 e0 = segment.p0 - box.GetCenter(), e1 = segment.p1 - box.GetCenter();
    for (int k = 0; k < 3; ++k) {
      Vector3 unit;
      unit[k] = 1;
      Vector3 across = unit.Cross(direction).Normalized();
      if (across.SquaredLength() < Math::SmallestFloat) {
        continue;
      }
      if (Collision::IsParallelToPlane(direction, across)) {
        across = -across;
      }
      Vector3 sides = across.Abs() * half;
      sides[k] = 0;
      const float radius = sides.x + sides.y + sides.z;
      const float p = e0.Dot(across), q = e1.Dot(across);
      float overlap;
      bool forwards;
      Collision::CompareIntervals(Math::Min(p, q), Math::Max(p, q), -radius, radius, overlap, forwards);
      Offer(forwards ? across : -across, overlap);
    }

    AlignedBox bounds;
    segment.GetBoundingBox(bounds);
    Contact contact;
    Collision::FindContact(bounds, box, &contact, nullptr, false, true);
    Offer(contact.normal, contact.distance);
  }

 private:
  void Offer(const Vector3& direction, float distance) {
    if (distance >= depth) {
      normal = direction;
      depth = distance;
    }
  }
};

}  // namespace

bool Collision::IsInside(const AlignedBox& box, const Vector3& point, Contact* contactIfOutside) {
  Vector3 near;
  const float squaredDistance = SquaredDistance(box, point, near);
  if (squaredDistance < Math::SmallestFloat) {
    return true;
  }
  if (contactIfOutside != nullptr) {
    const float distance = std::sqrt(squaredDistance);
    contactIfOutside->Set(near, (point - near) * (1.0f / distance), distance, 0, false);
  }
  return false;
}

bool Collision::FindContact(const AlignedBox& box, const Vector3& point, Contact* boxContact) {
  if (!IsInside(box, point, boxContact)) {
    return false;
  }
  if (boxContact != nullptr) {
    std::array<Vector3, 3> normals;
    Vector3 planes, distances;
    box.GetFacingPlanes(point - box.GetCenter(), normals, planes);
    GetPlaneDistances(normals, planes, point, distances);
    const int face = CollisionMath::GetLargestAxis(distances);
    const float distance = distances[face];
    boxContact->Set(point - normals[face] * distance, normals[face], distance, 0, true);
  }
  return true;
}

bool Collision::FindContact(const Sphere& sphere, const AlignedBox& box, Contact* sphereContact, Contact* boxContact) {
  Contact center;
  FindContact(box, sphere.GetCenter(), &center);
  const float gap = center.distance - sphere.radius;
  const bool hit = gap <= 0;
  if (sphereContact != nullptr) {
    sphereContact->Set(sphere.GetCenter() - center.normal * sphere.radius, -center.normal, gap, 0, hit);
  }
  if (boxContact != nullptr) {
    boxContact->Set(center.point, center.normal, gap, 0, hit);
  }
  return hit;
}

bool Collision::FindContact(const AlignedBox& box, const LineSegment& segment, Contact* boxContact, float& along) {
  if (segment.IsPoint(Math::SmallestFloat)) {
    along = 0;
    return FindContact(box, segment.p0, boxContact);
  }
  if (!Intersect(box, segment, along)) {
    SquaredDistance(box, segment, along);
    return boxContact != nullptr && FindContact(box, segment.GetPoint(along), boxContact);
  }

  const Push push(box, segment);
  const LineSegment parted = segment + push.normal * (push.depth * 1.1f);  // a little further, to be clear of the box
  SquaredDistance(box, parted, along);
  if (boxContact != nullptr) {
    Contact contact;
    FindContact(box, parted.GetPoint(along), &contact);
    boxContact->Set(contact.point, -push.normal, push.depth, 0, true);
  }
  return true;
}

bool Collision::FindContact(const AlignedBox& box, const LineSegment& segment, Contact* boxContact,
                            Contact* segmentContact) {
  Contact contact;
  float t;
  const bool hit = FindContact(box, segment, &contact, t);
  if (boxContact != nullptr) {
    *boxContact = contact;
  }
  if (segmentContact != nullptr) {
    segmentContact->Set(segment.GetPoint(t), -contact.normal, contact.distance, contact.timeOfImpact, contact.isHit);
  }
  return hit;
}

bool Collision::FindContact(const AlignedBox& box, const Capsule& capsule, Contact* boxContact,
                            Contact* capsuleContact) {
  if (capsule.GetAxis().IsPoint(Math::CollisionTolerance)) {
    return FindContact(capsule.GetStartSphere(), box, capsuleContact, boxContact);
  }
  Contact axis;
  float t;
  FindContact(box, capsule.GetAxis(), &axis, t);
  const float gap = axis.distance - capsule.radius;
  const bool hit = axis.distance < capsule.radius;
  if (boxContact != nullptr) {
    boxContact->Set(axis.point, axis.normal, gap, 0, hit);
  }
  if (capsuleContact != nullptr) {
    capsuleContact->Set(axis.point + axis.normal * gap, -axis.normal, gap, 0, hit);
  }
  return hit;
}

}  // namespace cloth
