#include <algorithm>

#include "cloth/chain/chain_group.h"

namespace Quarn {
namespace {

// How the ends of a capsule share a push: the one far from the contact moves less, and neither moves for a contact
// within the radius of both.
struct Levers {
  float first = 0, second = 0;

  Levers(const QnVector3& end0, const QnVector3& end1, float rsq, const QnVector3& contactPos) {
    const float w0 = std::clamp((contactPos - end1).lengthSq() - rsq, 0.0f, 1.0f);
    const float w1 = std::clamp((contactPos - end0).lengthSq() - rsq, 0.0f, 1.0f);
    if (w0 + w1 == 0) return;
    first = w0 / (w0 + w1);
    second = w1 / (w0 + w1);
  }
};

}  // namespace

void uCnsTinyChain::cChainGroup::solveSelfCollision() {
  const uint32_t num = getNodeNum();
  for (uint32_t i = 0; i + 2 < num; ++i) {  // a node never meets its neighbor
    if (mppNodes[i].mRadius <= 0) continue;
    if (mppNodes[i].mShapeObject == SHAPE_SPHERE) pushSpheresApart(mppNodes[i], *this, i + 2);
    if (mppNodes[i].mShapeObject == SHAPE_CAPSULE && i + 3 < num) pushCapsulesApart(i, *this, i + 2);
  }
}

void uCnsTinyChain::cChainGroup::solveChainCollision(cChainGroup& pColList) {
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    if (mppNodes[i].mRadius <= 0) continue;
    if (mppNodes[i].mShapeObject == SHAPE_SPHERE) pushSpheresApart(mppNodes[i], pColList, 0);
    if (mppNodes[i].mShapeObject == SHAPE_CAPSULE && i + 1 < getNodeNum()) pushCapsulesApart(i, pColList, 0);
  }
}

// The part of the way that a node takes when it and another are pushed apart.
float uCnsTinyChain::cChainNode::shareWith(const cChainNode& other) const {
  const float sum = mMass + other.mMass;
  return sum == 0 ? 0.5f : other.mMass / sum;
}

void uCnsTinyChain::cChainGroup::pushSpheresApart(cChainNode& node, cChainGroup& other, uint32_t startIdx) {
  const QnSphere sphere(node.getPos(), node.mRadius);
  for (uint32_t k = startIdx; k < other.getNodeNum(); ++k) {
    cChainNode& met = other.mppNodes[k];
    QnContact contact;
    if (met.mRadius <= 0) continue;
    if (!QnCollision::closest(sphere, QnSphere(met.getPos(), met.mRadius), &contact, nullptr)) continue;
    node.addHitFlg(HIT_SELF);
    met.addHitFlg(HIT_SELF);
    const float way = node.shareWith(met) * contact.distance;
    push(node, contact.normal * way);
    push(met, -contact.normal * (contact.distance - way));
  }
}

void uCnsTinyChain::cChainGroup::pushCapsulesApart(uint32_t idx, cChainGroup& other, uint32_t startIdx) {
  cChainNode &node = mppNodes[idx], &next = mppNodes[idx + 1];
  const QnCapsule capsule(node.getPos(), next.getPos(), node.mRadius);
  for (uint32_t k = startIdx; k + 1 < other.getNodeNum(); ++k) {
    cChainNode &met = other.mppNodes[k], &metNext = other.mppNodes[k + 1];
    const float radius = met.mRadius;
    QnContact contact;
    if (met.mRadius <= 0) continue;
    if (!QnCollision::closest(capsule, QnCapsule(met.getPos(), metNext.getPos(), radius), &contact, nullptr)) continue;
    node.addHitFlg(HIT_SELF);
    met.addHitFlg(HIT_SELF);
    const float way = node.shareWith(met) * contact.distance;
    pushEnds(node, next, node.mRadius * node.mRadius, contact.normal * way, contact.pos);
    pushEnds(met, metNext, radius * radius, -contact.normal * (contact.distance - way), contact.pos);
  }
}

void uCnsTinyChain::cChainGroup::pushSphereOut(uint32_t idx, const QnSphere& sphere, const cCollider& collider) {
  QnContact contact;
  if (!collider.closest(sphere, contact)) return;
  mppNodes[idx].addHitFlg(HIT_OBJECT);
  pushWithFriction(mppNodes[idx], contact.normal * contact.distance);
}

void uCnsTinyChain::cChainGroup::pushCapsuleOut(uint32_t idx, const QnCapsule& capsule, const cCollider& collider) {
  QnContact contact;
  if (!collider.closest(capsule, contact)) return;
  mppNodes[idx].addHitFlg(HIT_OBJECT);
  pushEndsWithFriction(mppNodes[idx], mppNodes[idx + 1], capsule.r * capsule.r, contact.normal * contact.distance,
                       contact.pos);
}

void uCnsTinyChain::cChainGroup::solveGroundCollision() {
  if (!mpCnsChain.attr(ATTR_VIRTUAL_GROUND)) return;
  const float ground = mpCnsChain.mGroundLevel;
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    cChainNode& node = mppNodes[i];
    if (node.mRadius == 0) continue;
    const float lowest = node.getPos().y - node.mRadius;
    if (node.mShapeGround == SHAPE_SPHERE && lowest < ground) {
      node.addHitFlg(HIT_GROUND);
      pushWithFriction(node, {0, ground - lowest, 0});
    }
    if (node.mShapeGround == SHAPE_CAPSULE && i + 1 < getNodeNum()) {
      for (cChainNode* end : {&node, &mppNodes[i + 1]}) {
        if (end->getPos().y - node.mRadius >= ground) continue;
        node.addHitFlg(HIT_GROUND);
        end->mMat.m.m3.y = ground;
      }
    }
  }
}

void uCnsTinyChain::cChainGroup::push(cChainNode& node, const QnVector3& drag) {
  if (node.isFree()) node.movePos(drag);
}

void uCnsTinyChain::cChainGroup::pushWithFriction(cChainNode& node, const QnVector3& drag) {
  if (!node.isFree()) return;
  node.movePos(drag);
  solveFriction(node.getPos(), node.mOld, drag);
}

void uCnsTinyChain::cChainGroup::pushEnds(cChainNode& node0, cChainNode& node1, float rsq, const QnVector3& drag,
                                          const QnVector3& contactPos) {
  const Levers levers(node0.getPos(), node1.getPos(), rsq, contactPos);
  push(node0, drag * levers.first);
  push(node1, drag * levers.second);
}

void uCnsTinyChain::cChainGroup::pushEndsWithFriction(cChainNode& node0, cChainNode& node1, float rsq,
                                                      const QnVector3& drag, const QnVector3& contactPos) {
  const Levers levers(node0.getPos(), node1.getPos(), rsq, contactPos);
  pushWithFriction(node0, drag * levers.first);
  pushWithFriction(node1, drag * levers.second);
}

// Takes speed along the contact plane away, by letting the old position follow.
void uCnsTinyChain::cChainGroup::solveFriction(const QnVector3& pos, QnVector3& old, const QnVector3& v) const {
  constexpr float Little = 0.001f;
  if (mFrictionCoef == 0) return;
  const QnVector3 motion = pos - old;
  if (motion.lengthSq() <= Little || v.lengthSq() <= Little) return;
  const float length = motion.length();
  const QnVector3 u = motion * (1 / length), n = v * (1 / v.length());
  const float along = std::abs(u.innerProduct(n));
  if (1 - along <= Little) return;
  const QnVector3 back = u.crossProduct(n).crossProduct(n).normalizeFast();
  old -= back * (length * (1 - along) * mFrictionCoef);
}

}  // namespace Quarn
