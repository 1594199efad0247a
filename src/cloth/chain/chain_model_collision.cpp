#include "cloth/chain/chain_bundle.h"

namespace Quarn {

// Pushes the nodes out of the model's colliders. A node is met where it stood before, whatever pushes it meanwhile.
void cChainBundle::solveModelCollision() {
  const auto collides = [&](int lane) { return mGroups[lane]->attr(Group::ATTR_COLLISION_MODEL) ? -1 : 0; };
  const LaneMask groups{collides(0), collides(1), collides(2), collides(3)};
  const LaneMask smooth = each(&Group::mFrictionCoef) == 0;
  Nodes at = nodes(0);
  for (uint32_t i = 0; i < mNodeNum; ++i, at = at.next()) {
    const LaneMask isSphere = at.is(&Node::mShapeObject, uCnsTinyChain::SHAPE_SPHERE);
    LaneMask isCapsule = at.is(&Node::mShapeObject, uCnsTinyChain::SHAPE_CAPSULE);
    if (i + 1 == mNodeNum) isCapsule = LaneMask{};
    const Lane r = at.each(&Node::mRadius);
    const LaneMask takesPart = groups & (isSphere | isCapsule) & (r != 0);
    if (!any(takesPart)) continue;

    const Lane3 start = at.position().v;
    Lane3 end = start, middle = start;
    Lane reach = r;
    if (any(isCapsule)) {  // for a first look, a capsule is a sphere about both its ends
      end = at.next().position().v;
      const Lane3 half = (end - start) * 0.5f;
      middle = choose(isCapsule, start + half, start);
      reach = isCapsule ? half.length() + r : r;
    }
    for (const cCollider& collider : mChain.mColliders) {
      constexpr float Margin = 0.01f;
      const Lane3 way = collider.wayTo(middle);
      const Lane wide = collider.radius + reach + Margin;
      const LaneMask near = takesPart & (way.innerProduct(way) <= wide * wide);
      if (!any(near)) continue;

      // Most contacts are those of a sphere and something round, well off its axis: they go side by side.
      const Lane length = way.length();
      const LaneMask simple =
          near & isSphere & smooth & (length > 0.04f) & (collider.isRound ? ~LaneMask{} : LaneMask{});
      const Lane distance = length - (collider.radius + r);
      const LaneMask touches = simple & (distance <= 0);
      if (any(touches)) {
        LaneRow position = at.position();
        position.v -= choose(touches & at.isFree(), way * (distance / length), Lane3{});
        at.setPosition(position);
      }
      for (int lane = 0; lane < mGroupNum; ++lane) {
        if (touches[lane]) at.lane[lane]->addHitFlg(uCnsTinyChain::HIT_OBJECT);
        if (!near[lane] || simple[lane]) continue;
        const auto pick = [&](const Lane3& v) { return QnVector3(v.x[lane], v.y[lane], v.z[lane]); };
        if (isSphere[lane]) {
          mGroups[lane]->pushSphereOut(i, QnSphere(pick(start), r[lane]), collider);
        } else {
          mGroups[lane]->pushCapsuleOut(i, QnCapsule(pick(start), pick(end), r[lane]), collider);
        }
      }
    }
  }
}

}  // namespace Quarn
