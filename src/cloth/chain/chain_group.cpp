#include "cloth/chain/chain_group.h"

#include <algorithm>

#include "cloth/chain/chain_bundle.h"

namespace Quarn {

uCnsTinyChain::cChainNode::cChainNode(cChainGroup& pChainGroup, uint32_t idx)
    : mAttach(idx == 0 ? ATTACH_JOINT : ATTACH_NONE), mpChainGroup(&pChainGroup) {}

void uCnsTinyChain::cChainNode::setAttach(uint8_t attach) {
  mAttach = attach;
  mpChainGroup->mSpringsFound = false;
}

void uCnsTinyChain::cChainNode::setLen(float len) {
  mLen = len;
  mLimitCosine = QnMath::cosT(mAngleLimit * 0.5f);
  mLimitSine = QnMath::sinT(mAngleLimit * 0.5f);
}

void uCnsTinyChain::cChainNode::setAngleLimitRad(float lim) {
  mAngleLimit = std::min(lim, QnMath::TwoPi);
  setLen(mLen);
}

bool uCnsTinyChain::cChainNode::isEnableAngleLimit() const { return mpChainGroup->attr(cChainGroup::ATTR_ANGLE_LIMIT); }

QnMatrixEx uCnsTinyChain::cChainNode::getAxis() const {
  QnMatrixEx axis = mAngleAxis;
  axis.m.m3 = mMat.m.m3;
  return axis;
}

void uCnsTinyChain::cChainNode::setAxisZXY(const QnVector3& axis) {
  mAngleAxis.setRotateZXY(QnVector3::each(QnMath::DEG2RAD, axis));
}

QnVector3 uCnsTinyChain::cChainNode::getAxisZXY() const {
  return QnVector3::each(QnMath::RAD2DEG, mAngleAxis.eulerAngleZXY());
}

void uCnsTinyChain::cChainNode::addForce(const QnVector3& force) {
  movePos(force * (mpChainGroup->getStepTime() / mMass));
}

void uCnsTinyChain::cChainNode::applyWorldOffset(const QnVector3& offset) {
  movePos(offset);
  mOld += offset;
}

void uCnsTinyChain::cChainNode::bind(const rCnsTinyChain::ChainNode& data, float scale) {
  mJointNo = data.JointNo;
  mAttr = data.Attr;
  mAttach = data.Attach;
  mRotMode = data.RotMode;
  mAngleMode = data.Attr & ATTR_ANGLELIMIT_DISABLE ? LIMIT_MODE_NONE : data.AngleMode;
  mRefJntNo = data.RefJntNo;
  mShapeObject = data.ShapeObject;
  mShapeGround = data.ShapeScroll;
  mRadius = scale * data.R;
  mAngleAxis = data.AngleAxis;
  setAngleLimitRad(data.AngleLimit);
  mMass = data.Mass;
  mElasticCoef = data.ElasticCoef;
}

void uCnsTinyChain::cChainGroup::createNode(uint32_t idx) { mppNodes.emplace(mppNodes.begin() + idx, *this, idx); }

void uCnsTinyChain::cChainGroup::bind(const rCnsTinyChain::ChainGroup& data,
                                      std::span<const rCnsTinyChain::ChainNode> nodes) {
  setNodeNum(static_cast<uint32_t>(nodes.size()));
  mAttr = data.Attr;
  mColAttribute = data.ColAttribute;
  mColGroup = data.ColGroup;
  mColType = data.ColType;
  mGravity = data.Gravity;
  mDamping = data.Damping;
  mTransForceCoef = data.TransForceCoef;
  mSpringCoef = data.SpringCoef;
  mWindCoef = data.WindCoef;
  mLimitForce = data.LimitForce;
  mFrictionCoef = data.FrictionCoef;
  mReflectCoef = data.ReflectCoef;
  for (uint32_t i = 0; i < getNodeNum(); ++i) mppNodes[i].bind(nodes[i], getScale());
  mSpringsFound = false;
}

void uCnsTinyChain::cChainGroup::init() {
  if (!getModel() || !isReady()) return;
  mSpringsFound = false;
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    const uModel::Joint* joint = getJoint(mppNodes[i]);
    if (!joint) continue;
    mppNodes[i].mMat = joint->getWorldMat();
    mppNodes[i].mOld = joint->getWorldPos();
    if (i > 0) mppNodes[i - 1].setLen(measure(i, *joint));
    if (i + 1 < getNodeNum()) {
      const uModel::Joint* next = getJoint(mppNodes[i + 1]);
      const QnVector3 direction = next ? next->getOffset().normalize() : QnVector3::Zero;
      mppNodes[i].mDir = direction.lengthSq() > QnMath::QN_EPSILON ? direction : QnVector3::AxisY;
    }
  }
}

// The rest pose goes out from the root by way of the free nodes: a node's spring hangs on the one before the last of
// them.
void uCnsTinyChain::cChainGroup::findSprings() {
  mSpringsFound = true;
  int last = 0;  // free node so far
  for (int i = 1; i < static_cast<int>(getNodeNum()); ++i) {
    cChainNode& node = mppNodes[i];
    const uModel::Joint* joint = getJoint(node);
    const uModel::Joint* lastJoint = last > 0 ? getJoint(mppNodes[last]) : nullptr;
    node.mSpringFrom = lastJoint ? last - 1 : cChainNode::FromRoot;
    node.mSpringPos = joint ? joint->getPos() : QnVector3::Zero;
    if (lastJoint) node.mSpringPos = node.mSpringPos.transform(lastJoint->getLocalMat());
    if (node.isFree()) last = i;
  }
}

// The rest length of the segment that ends at node i.
float uCnsTinyChain::cChainGroup::measure(uint32_t i, const uModel::Joint& joint) const {
  if (!isJointScale() && !isScaleEx()) return joint.getPos().length() * getScale();
  const uModel::Joint* from = isJointScale() ? getJoint(mppNodes[i - 1]) : joint.getParentJoint();
  return from ? (joint.getWorldPos() - from->getWorldPos()).length() : mppNodes[i - 1].mLen;
}

void uCnsTinyChain::cChainGroup::resetParam() {
  if (!isReady() || !getModel()) return;
  if (isScaleEx()) return init();
  if (mpCnsChain.attr(ATTR_FOLLOW_WHILE_DISABLED)) return;
  for (cChainNode& node : mppNodes) {
    const uModel::Joint* joint = getJoint(node);
    if (!joint) continue;
    node.mMat = joint->getWorldMat();
    node.mOld = node.mMotPos = joint->getWorldPos();
    node.mHit = 0;
  }
}

// The animated pose is worked out as far as the last node that follows it.
void uCnsTinyChain::cChainGroup::markAnimated() {
  const auto last = std::find_if(mppNodes.rbegin(), mppNodes.rend(),
                                 [](const cChainNode& node) { return node.mAttach == cChainNode::ATTACH_JOINT; });
  std::for_each(last, mppNodes.rend(), [](cChainNode& node) { node.mNeedsPose = true; });
}

void uCnsTinyChain::cChainGroup::addDependentJoints(std::bitset<uModel::MAX_JOINT>& depends) const {
  if (mppNodes.empty()) return;
  const uModel::Joint* root = getJoint(mppNodes[0]);
  if (root && root->getParentIndex() != uModel::JOINT_NULL) depends.set(root->getParentIndex());
  for (const cChainNode& node : mppNodes) {
    if (node.mAttach == cChainNode::ATTACH_REFJOINT && getJoint(node)) {
      depends.set(getModel()->getJointIndexFromNo(node.mRefJntNo));
    }
  }
}

float uCnsTinyChain::cChainGroup::getChainLength() const {
  float length = 0;
  for (uint32_t i = 1; getModel() && i < getNodeNum(); ++i) {
    const uModel::Joint *from = getJoint(mppNodes[i - 1]), *to = getJoint(mppNodes[i]);
    if (from && to) length += (to->getWorldPos() - from->getWorldPos()).length();
  }
  return length;
}

void uCnsTinyChain::cChainGroup::applyWorldOffset(const QnVector3& offset) {
  for (cChainNode& node : mppNodes) node.applyWorldOffset(offset);
}

// For this chain alone.
void uCnsTinyChain::cChainGroup::solveStretch() { cChainBundle(*this).solveStretch(); }
void uCnsTinyChain::cChainGroup::solveModelCollision() { cChainBundle(*this).solveModelCollision(); }

}  // namespace Quarn
