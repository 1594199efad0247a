#pragma once

#include <variant>

#include "cloth/chain/lanes.h"
#include "cloth/collision/boxes.h"
#include "cloth/collision/collision.h"

namespace Quarn {

// A collider as it stands in one step, and a capsule about it to tell quickly what is near.
struct cCollider {
  explicit cCollider(const QnSphere& sphere) : cCollider(sphere, {sphere.pos, sphere.pos, sphere.r}, true) {}
  explicit cCollider(const QnCapsule& capsule) : cCollider(capsule, capsule, true) {}
  explicit cCollider(const QnOBB& box) : cCollider(box, {box.getPos(), box.getPos(), box.extent.length()}, false) {}

  // The way from the nearest point of the capsule's axis.
  Lane3 wayTo(const Lane3& pos) const {
    const Lane3 from = pos - start;
    Lane t = from.innerProduct(direction);
    t = t < length ? t : length;
    t = t > 0 ? t : Lane{};
    return from - direction * t;
  }
  // The contact as the shape sees it; false when they don't touch.
  template <class Shape>
  bool closest(const Shape& other, QnContact& contact) const {
    return std::visit([&](const auto& own) { return QnCollision::closest(other, own, &contact, nullptr); }, shape);
  }

  std::variant<QnSphere, QnCapsule, QnOBB> shape;
  bool isRound;  // the capsule is the collider itself
  Lane3 start, direction;
  Lane length, radius;

 private:
  cCollider(const auto& collider, const QnCapsule& hull, bool isRound) : shape(collider), isRound(isRound) {
    const QnLineSegment axis = hull.getAxisFast();
    start = lanes(axis.p0);
    direction = lanes(axis.getDir());
    length = lanes(axis.getDirNoNormalize().innerProduct(axis.getDir()));
    radius = lanes(hull.r);
  }
};

}  // namespace Quarn
