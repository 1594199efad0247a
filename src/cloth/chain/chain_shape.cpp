#include "cloth/chain/chain_bundle.h"

namespace Quarn {
namespace {

// How two neighbors share a correction: by each other's mass.
struct Shares {
  Lane first, second;

  Shares(Lane firstMass, Lane secondMass) {
    const Lane sum = firstMass + secondMass;
    first = sum == 0 ? lanes(0.5f) : secondMass / sum;
    second = sum == 0 ? lanes(0.5f) : firstMass / sum;
  }
};

}  // namespace

// Pulls every segment towards its rest length, one after the other.
void cChainBundle::solveStretch() {
  if (attr(Group::ATTR_STRETCH_REVERSE)) {
    solveStretch<true>();
  } else {
    solveStretch<false>();
  }
}

// Two pairs in a row share a node, which stays in the registers between them.
template <bool Reverse>
void cChainBundle::solveStretch() {
  if (mNodeNum < 2) return;
  Nodes at = nodes(Reverse ? mNodeNum - 1 : 0);
  LaneRow shared = at.position();
  for (uint32_t k = 1; k < mNodeNum; ++k) {
    const Nodes beyond = Reverse ? at.previous() : at.next();
    LaneRow next = beyond.position();
    if (Reverse) {
      stretchPair(beyond, next, shared);
    } else {
      stretchPair(at, shared, next);
    }
    at.setPosition(shared);
    shared = next;
    at = beyond;
  }
  at.setPosition(shared);
}

[[gnu::always_inline]] inline void cChainBundle::stretchPair(const Nodes& at, LaneRow& parent, LaneRow& child) const {
  const LaneMask parentFree = at.isFree(), childFree = at.next().isFree();
  const Lane len = at.each(&Node::mLen);
  const Lane3 way = parent.v - child.v;
  // (length - distance) / (2 * distance), nearly, without a root. Two joints in one place have nothing to correct.
  const Lane sum = len * len + way.innerProduct(way);
  Lane excess = sum > 0 ? len * len / sum - 0.5f : Lane{};
  if (attr(Group::ATTR_SHRIVEL)) excess = excess < 0 ? excess : Lane{};
  const Lane3 move = way * excess * at.each(&Node::mElasticCoef);

  const LaneMask bothFree = parentFree & childFree;
  const Shares shares(at.each(&Node::mMass), at.next().each(&Node::mMass));
  Lane parentShare = bothFree ? 2.0f * shares.first : lanes(2);
  Lane childShare = bothFree ? 2.0f * shares.second : lanes(2);
  if (attr(Group::ATTR_OUTER_ONLY)) {
    parentShare = bothFree ? Lane{} : parentShare;
    childShare = lanes(2);
  } else if (attr(Group::ATTR_NO_ELASTIC)) {
    const bool reverse = attr(Group::ATTR_STRETCH_REVERSE);
    if (!reverse) {  // the parent gives way in speed only
      const Lane3 back = choose(bothFree, move * parentShare, Lane3{});
      for (const Nodes& end : {at, at.next()}) {
        LaneRow old = end.row(&Node::mOld);
        old.v -= back;
        end.setRow(&Node::mOld, old);
      }
    }
    parentShare = bothFree ? Lane{} : parentShare;
    childShare = bothFree ? lanes(reverse ? 0 : 2) : childShare;
  }
  parent.v += choose(parentFree, move * parentShare, Lane3{});
  child.v -= choose(childFree, move * childShare, Lane3{});
}

// Keeps every segment inside its cone, from the root on; the frame of the cones goes along with the present pose.
void cChainBundle::solveAngleLimit() {
  if (mNodeNum < 2) return;
  LaneFrame frame = rootFrame().normalize();  // without scale, and so it stays: it only turns
  Nodes at = nodes(0);
  LaneRow parent = at.position();
  for (uint32_t i = 0; i + 1 < mNodeNum; ++i, at = at.next()) {
    LaneRow child = at.next().position();
    const Lane3 way = child.v - parent.v;
    const Lane3 middle = frame.rotate(rowOf([&](int lane) -> QnVector4& { return at.lane[lane]->mAngleAxis.m.m0; }).v);
    const LaneMask flat = at.is(&Node::mAngleMode, Node::LIMIT_MODE_2D);
    const LaneMask inside = way.innerProduct(middle) > at.each(&Node::mLimitCosine) * way.length();
    const LaneMask outside = ~(inside | at.is(&Node::mAngleMode, Node::LIMIT_MODE_NONE));
    LaneMask still{};  // no length, no direction: the frame stays
    if (any(outside | flat)) still = applyLimit(at, frame, outside, flat, parent, child);
    if (i + 2 < mNodeNum) {
      const Lane3 rest = frame.rotate(at.row(&Node::mDir).v);
      const LaneQuaternion turn = LaneQuaternion::rotationArc(rest, (child.v - parent.v).normalizeFast());
      const LaneFrame turned = frame * turn.frame();
      frame = any(still) ? choose(still, frame, turned) : turned;
    }
    parent = child;
  }
}

// Moves the two nodes of a segment so that it comes to lie on the border of its cone, or in its plane. Gives the lanes
// whose segment has no length there.
LaneMask cChainBundle::applyLimit(const Nodes& at, const LaneFrame& frame, LaneMask outside, LaneMask flat,
                                  LaneRow& parent, LaneRow& child) const {
  const Nodes beyond = at.next();
  const LaneFrame axis = frameOf([&](int lane) -> const QnMatrixEx& { return at.lane[lane]->mAngleAxis; });
  const LaneFrame cone = axis * frame;  // its x axis is the middle
  const Lane3 way = child.v - parent.v;
  const Lane3 local{way.innerProduct(cone.x), way.innerProduct(cone.y), flat ? Lane{} : way.innerProduct(cone.z)};
  const Lane length = local.length();
  const LaneMask still = (outside | flat) & (length <= QnMath::QN_EPSILON);
  const LaneMask applies = (outside | flat) & ~still;

  const Lane3 unit = local * (1.0f / length);
  const Lane across = sqrt(unit.y * unit.y + unit.z * unit.z);
  const Lane cosine = at.each(&Node::mLimitCosine), sine = at.each(&Node::mLimitSine);
  outside = (outside & ~flat) | (flat & (unit.x < cosine));
  const LaneMask back = across < 1e-30f;  // folded straight back, any side of the cone is as near as the others
  const Lane side = sine / (across + QnMath::QN_EPSILON);
  const Lane3 border{cosine, back ? sine : unit.y * side, back ? Lane{} : unit.z * side};
  const Lane3 target = choose(outside, border * (attr(Group::ATTR_NO_ELASTIC) ? at.each(&Node::mLen) : length), local);
  const Lane3 move = choose(applies, cone.rotate(target) - way, Lane3{});

  const LaneMask parentFree = at.isFree(), childFree = beyond.isFree();
  Lane parentShare{}, childShare = childFree ? lanes(1) : Lane{};
  if (!attr(Group::ATTR_OUTER_ONLY)) {
    const Shares shares(at.each(&Node::mMass), beyond.each(&Node::mMass));
    parentShare = parentFree ? (childFree ? shares.first : lanes(1)) : Lane{};
    childShare = parentFree & childFree ? shares.second : childShare;
  }
  const Lane3 parentMove = move * parentShare, childMove = move * childShare;
  const Lane kept = 1.0f - each(&Group::mReflectCoef) * mChain.mReflectScaling;
  LaneRow parentOld = at.row(&Node::mOld), childOld = beyond.row(&Node::mOld);
  parent.v -= parentMove;
  child.v += childMove;
  parentOld.v -= parentMove * kept;
  childOld.v += childMove * kept;
  at.setPosition(parent);
  beyond.setPosition(child);
  at.setRow(&Node::mOld, parentOld);
  beyond.setRow(&Node::mOld, childOld);
  for (int lane = 0; lane < LaneNum; ++lane) {
    if (applies[lane]) at.lane[lane]->addHitFlg(uCnsTinyChain::HIT_ANGLE);
  }
  return still;
}

// Turns every node so that its rest direction points at the next one.
void cChainBundle::turnNodes() {
  if (mNodeNum < 2) return;
  const bool uneven = mChain.isScaledUnevenly() && mChain.attr(uCnsTinyChain::ATTR_SCALE_EX);
  const QnVector3 scale = uneven ? mChain.getModel()->getScale() + QnVector3::Epsilon : QnVector3::One;
  LaneFrame frame = uneven ? rootFrame().normalize() : rootFrame();
  const Lane even = 1.0f / frame.x.length();  // the frame only turns on its way: its scale stays
  Nodes at = nodes(0);
  LaneRow parent = at.position();
  for (uint32_t i = 1; i < mNodeNum; ++i, at = at.next()) {
    const LaneRow child = at.next().position();
    Lane3 way = child.v - parent.v;
    if (uneven) way = {way.x / scale.x, way.y / scale.y, way.z / scale.z};
    const Lane length = way.length();
    const Lane3 from = frame.rotate(at.row(&Node::mDir).v * even);
    LaneQuaternion turn = LaneQuaternion::rotationArc(from, way * (1.0f / length));
    const LaneMask still = ~(length > QnMath::QN_EPSILON);
    if (any(still)) turn = {choose(still, Lane3{}, turn.v), still ? lanes(1) : turn.w};
    frame = frame * turn.frame();

    const auto setAxis = [&](Lane3 axis, QnVector4 Vector4Tbl::* row) {
      if (uneven) axis = {axis.x * scale.x, axis.y * scale.y, axis.z * scale.z};
      setRowOf({axis, Lane{}}, [&](int lane) -> QnVector4& { return at.lane[lane]->mMat.m.*row; });
    };
    setAxis(frame.x, &Vector4Tbl::m0);
    setAxis(frame.y, &Vector4Tbl::m1);
    setAxis(frame.z, &Vector4Tbl::m2);
    parent = child;
  }
  for (int lane = 0; lane < mGroupNum; ++lane) turnLast(at.lane[lane][0], at.lane[lane][-1]);
}

// Nothing lies behind the last node to point at: it turns as the one before.
void cChainBundle::turnLast(Node& last, const Node& before) {
  if (last.mRotMode != Node::ROT_CHILD) return;
  last.mMat.m.m0 = {before.mMat.axisX(), last.mMat.m.m0.w};
  last.mMat.m.m1 = {before.mMat.axisY(), last.mMat.m.m1.w};
  last.mMat.m.m2 = {before.mMat.axisZ(), last.mMat.m.m2.w};
}

}  // namespace Quarn
