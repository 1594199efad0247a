#include "cloth/chain/chain_group.h"

namespace Quarn {

const QnMatrixEx& uCnsTinyChain::cChainGroup::getParentFrame(const uModel::Joint& joint) const {
  const uModel::Joint* parent = joint.getParentJoint();
  return parent ? parent->getWorldMat() : getModel()->getWorldNullMatrix();
}

// Takes the frame that the chain hangs on from its first node, and gives that node's animated frame.
QnMatrixEx uCnsTinyChain::cChainGroup::updateRoot() {
  const cChainNode& root = mppNodes[0];
  const bool isConst = root.mAttach == cChainNode::ATTACH_JOINT;
  const uModel::Joint* joint = nullptr;
  if (isConst) joint = getJoint(root);
  if (root.mAttach == cChainNode::ATTACH_REFJOINT) joint = getModel()->getJointFromNo(root.mRefJntNo);
  if (!joint) return mRootMat = getModel()->getWorldNullMatrix();

  const QnMatrixEx& parent = getParentFrame(*joint);
  if (!isConst || mpCnsChain.attr(ATTR_USE_WORLDMAT)) {
    mRootMat = parent;
    mRootMat.m.m3 = joint->getWorldMat().m.m3;
    return joint->getWorldMat();
  }
  QnMatrixEx local = QnMatrixEx::Identity;
  local.m.m3 = {joint->getPos(), 1};
  if (attr(ATTR_SYMMETRY)) local.m.m0 = -local.m.m0;
  mRootMat = local * parent;
  return joint->getLocalMat() * parent;
}

// Between two sub-steps the whole chain goes along with its root.
void uCnsTinyChain::cChainGroup::calcOffset() {
  if (!isReady()) return;
  updateRoot();
  const cChainNode& root = mppNodes[0];
  const bool follows = root.mAttach == cChainNode::ATTACH_JOINT || root.mAttach == cChainNode::ATTACH_REFJOINT;
  if (root.mAttach == cChainNode::ATTACH_TARGET) mRootMat.m.m3 = root.mMat.m.m3;
  mOffset = {follows ? mRootMat.pos() - root.getPos() : QnVector3::Zero, 0};
}

// Once before the sub-steps: the root, the animated pose as far as somebody needs it, and the nodes that are held.
void uCnsTinyChain::cChainGroup::prepareNodes() {
  if (!isReady()) return;
  mOffset.w = 1;
  if (!mSpringsFound) findSprings();
  QnMatrixEx animated = updateRoot();
  const bool allAnimated = attr(ATTR_FORCE_SPRING) && attr(ATTR_SPRING_TO_POSE);
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    cChainNode& node = mppNodes[i];
    node.mHit = 0;
    if (i == 0) {
      node.mMotPos = animated.pos();
    } else if (allAnimated || node.mCalc & cChainNode::CALC_MATRIX) {
      if (const uModel::Joint* joint = getJoint(node)) {
        animated = mpCnsChain.attr(ATTR_USE_WORLDMAT) ? joint->getWorldMat() : joint->getLocalMat() * animated;
        node.mMotPos = animated.pos();
      }
    }
    if (node.mAttach == cChainNode::ATTACH_REFJOINT) {
      const uModel::Joint* joint = getModel()->getJointFromNo(node.mRefJntNo);
      if (joint) node.setTargetPos(joint->getWorldPos());
    } else if (node.mAttach == cChainNode::ATTACH_JOINT) {
      if (node.mRotMode != cChainNode::ROT_CHILD) node.mMat = animated;
      node.mMat.m.m3 = animated.m.m3;
    }
  }
}

void uCnsTinyChain::cChainGroup::adjust(uint32_t idx, uModel::Joint& pJnt, uModel& pMod) {
  if (mpCnsChain.attr(ATTR_CHAIN_DISABLE)) return;
  cChainNode& node = mppNodes[idx];
  if (!mpCnsChain.getEnable()) {
    if (!mpCnsChain.attr(ATTR_FOLLOW_WHILE_DISABLED)) return;
    node.mMat = pJnt.getWorldMat();
    node.mOld = pJnt.getWorldPos();
    return;
  }
  if (mpCnsChain.attr(ATTR_ADJUST_AFTER) && !mpCnsChain.mAfterEnable) return;
  if (mpCnsChain.isStepDue()) mpCnsChain.adjustChain(pMod);

  const float weight = mpCnsChain.getBlendWeight();
  if (weight == 0) return;
  if (weight != 1) return pJnt.setWorldMat(getBlended(idx, pJnt));
  QnMatrixEx mat = node.mMat;
  if (mOffset.w == 0) mat.m.m3 += QnVector4(mOffset.x, mOffset.y, mOffset.z, 0);
  pJnt.setWorldMat(mat);
}

// How long the segment before this node has become, as a factor on its joint's offset.
float uCnsTinyChain::cChainGroup::getStretch(uint32_t idx, const uModel::Joint& joint) const {
  QnVector3 way = mppNodes[idx].getPos() - mppNodes[idx - 1].getPos();
  const float length = joint.getPos().length();
  if (isScaleEx()) {
    const QnVector3& scale = getModel()->getScale();
    way = {way.x / scale.x, way.y / scale.y, way.z / scale.z};
  }
  const float rest = isScaleEx() || isJointScale() ? length : length * getScale();
  return rest > 0 ? way.length() / rest : 1;
}

// Between the joint's own pose and the node's: the rotation in the frame of the parent, and the length from it.
QnMatrixEx uCnsTinyChain::cChainGroup::getBlended(uint32_t idx, const uModel::Joint& joint) const {
  const float weight = mpCnsChain.getBlendWeight();
  const QnMatrixEx& parent = getParentFrame(joint);
  const QnMatrixEx local = mppNodes[idx].mMat * (isScale() ? parent.inverse() : parent.inverseFast());
  QnQuaternion rotation;
  rotation.setRotationMatrix(local);
  const float stretch = idx > 0 ? 1 + weight * (getStretch(idx, joint) - 1) : 1;
  return QnMatrixEx(QnQuaternion::lerp(joint.getQuat(), rotation, weight), joint.getPos() * stretch) * parent;
}

// Keeps the chain's shape in a model that has jumped.
void uCnsTinyChain::cChainGroup::warp(const QnMatrixEx& before, const QnMatrixEx& way, const QnMatrixEx& after) {
  const auto moved = [&](const QnVector3& pos) { return (pos - before.pos()).transformNormal(way) + after.pos(); };
  for (cChainNode& node : mppNodes) {
    node.mOld = moved(node.mOld);
    node.mMat.setPos(moved(node.getPos()));
  }
}

// Carries the chain along with what carries the model.
void uCnsTinyChain::cChainGroup::followCarrier() {
  const QnMatrixEx &before = mpCnsChain.mCarrierMatOld, &after = mpCnsChain.mCarrierMat;
  const float blend = mpCnsChain.mCarrierBlend;
  const bool rotates = mpCnsChain.attr(ATTR_RIDE_ROTATION);
  const QnMatrixEx way = rotates ? (isScale() ? before.inverse() : before.inverseFast()) * after : QnMatrixEx::Identity;
  const QnVector3 move = (after.pos() - before.pos()) * blend;
  const auto carried = [&](const QnVector3& pos) -> QnVector3 {
    return rotates ? QnVector3::lerp(pos, pos.transform(way), blend) : pos + move;
  };
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    cChainNode& node = mppNodes[i];
    if (i == 0 || node.isFree()) node.mOld = carried(node.mOld);
    if (node.isFree()) node.setTargetPos(carried(node.getPos()));
  }
}

}  // namespace Quarn
