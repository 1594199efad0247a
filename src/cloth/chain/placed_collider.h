#pragma once

#include <variant>

#include "cloth/chain/lanes.h"
#include "cloth/collision/boxes.h"
#include "cloth/collision/collision.h"

namespace cloth {

// A collider as it stands in one step, and a capsule around it for a quick look at what is near.
struct PlacedCollider {
  explicit PlacedCollider(const Sphere& sphere)
      : PlacedCollider(sphere, {sphere.center, sphere.center, sphere.radius}, true) {}
  explicit PlacedCollider(const Capsule& capsule) : PlacedCollider(capsule, capsule, true) {}
  explicit PlacedCollider(const OrientedBox& box)
      : PlacedCollider(box, {box.GetCenter(), box.GetCenter(), box.halfSize.Length()}, false) {}

  // From the nearest point on the capsule's axis.
  FourVectors WayTo(const FourVectors& position) const {
    const FourVectors from = position - start;
    FourFloats t = from.Dot(direction);
    t = t < length ? t : length;
    t = t > 0 ? t : FourFloats{};
    return from - direction * t;
  }
  // The other shape's contact with this one; false when they don't touch.
  template <class Shape>
  bool FindContact(const Shape& other, Contact& contact) const {
    return std::visit([&](const auto& own) { return Collision::FindContact(other, own, &contact, nullptr); }, shape);
  }

  std::variant<Sphere, Capsule, OrientedBox> shape;
  bool isRound;  // the capsule is the same shape as the collider
  FourVectors start, direction;
  FourFloats length, radius;

 private:
  PlacedCollider(const auto& collider, const Capsule& hull, bool isRound) : shape(collider), isRound(isRound) {
    const LineSegment axis = hull.GetAxis();
    start = InEachLane(axis.p0);
    direction = InEachLane(axis.GetDirection());
    length = InEachLane(axis.GetStartToEnd().Dot(axis.GetDirection()));
    radius = InEachLane(hull.radius);
  }
};

}  // namespace cloth
