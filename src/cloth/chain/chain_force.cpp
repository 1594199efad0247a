#include "cloth/chain/chain_bundle.h"

namespace Quarn {

// The forces of one sub-step move every free node on from how it moved before.
void cChainBundle::accumulateForce() {
  if (attr(Group::ATTR_NO_FORCE)) return;
  const bool ownTime = mChain.attr(uCnsTinyChain::ATTR_ENABLE_TIMESCALE);
  const float dt = mChain.mSubStepTime, dt2 = dt * dt, ratio = dt / mChain.mSubStepTimeOld;
  const Lane3 gravity =
      rowOf([&](int lane) -> const QnVector3& { return mGroups[lane]->mGravity; }).v * (dt2 * mChain.mGravityScaling);
  const Lane kept = (1.0f - each(&Group::mDamping)) * (1.0f - mChain.mGlobalDamping);
  const Lane drag = dt / mChain.mStepTime * (1.0f - kept) * 0.5f;
  const Lane springK = each(&Group::mSpringCoef) * mChain.mSpringScaling;
  const Lane maxMove = dt * each(&Group::mLimitForce);
  const Lane3 wind = lanes(mChain.mLocalWind) * (dt2 * (mChain.mWindScaling * each(&Group::mWindCoef)));

  Lane3 transMove{};
  Nodes at = nodes(0);
  for (uint32_t i = 0; i < mNodeNum; ++i, at = at.next()) {
    const LaneMask free = at.isFree();
    if (!any(free)) continue;
    if (i == 1) transMove = followRoot(free);

    LaneRow position = at.position(), old = at.row(&Node::mOld);
    const Lane3 start = position.v + transMove;
    const Lane3 moved = start - (old.v + transMove);
    Lane3 force{};
    if (i > 0 && attr(Group::ATTR_FORCE_SPRING)) force += pullOfSpring(at, start) * springK;
    force += wind * (at.each(&Node::mWindCoef) * 0.5f);
    if (ownTime) {
      force += (gravity + moved * (1.0f - drag) * ratio) * (1.0f / (1.0f + drag));
    } else {
      force += gravity + moved * ratio * kept;
    }
    if (attr(Group::ATTR_FORCE_LIMIT)) {
      const Lane moveSq = force.innerProduct(force);
      force = force * (moveSq > maxMove * maxMove ? maxMove / sqrt(moveSq) : lanes(1));
    }
    old.v = choose(free, start, old.v);
    position.v = choose(free, start + force, position.v);
    at.setRow(&Node::mOld, old);
    at.setPosition(position);
  }
}

// The way to where the spring would have the node: in the animated pose, or at rest beside the nodes before it.
Lane3 cChainBundle::pullOfSpring(const Nodes& at, const Lane3& position) const {
  Lane3 way;
  if (attr(Group::ATTR_SPRING_TO_POSE)) {
    way = at.row(&Node::mMotPos).v - position;
  } else {
    const auto from = [&](int lane) {
      const int base = at.lane[lane]->mSpringFrom;
      return base == Node::FromRoot ? &mGroups[lane]->mRootMat : &mNodes[lane][base].mMat;
    };
    const std::array<const QnMatrixEx*, LaneNum> mat{from(0), from(1), from(2), from(3)};
    way = frameOf([&](int lane) -> const QnMatrixEx& { return *mat[lane]; }).rotate(at.row(&Node::mSpringPos).v) +
          rowOf([&](int lane) -> const QnVector4& { return mat[lane]->m.m3; }).v - position;
  }
  return choose(at.has(&Node::mAttr, Node::ATTR_SPRING_DISABLE), Lane3{}, way);
}

// How far the free nodes go along with a root that has moved.
Lane3 cChainBundle::followRoot(LaneMask free) const {
  const Nodes root = nodes(0);
  const LaneMask held = free & ~root.isFree();
  const LaneRow position = root.position();
  LaneRow old = root.row(&Node::mOld);
  const Lane3 move = (position.v - old.v) * (1.0f - each(&Group::mTransForceCoef) * mChain.mGlobalTransForceCoef);
  old.v = choose(held, position.v, old.v);
  root.setRow(&Node::mOld, old);
  return choose(held, move, Lane3{});
}

}  // namespace Quarn
