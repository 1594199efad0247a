#include "cloth/chain/tiny_chain.h"

#include <algorithm>
#include <bitset>

#include "cloth/chain/chain_bundle.h"
#include "cloth/chain/chain_group.h"

namespace Quarn {

uCnsTinyChain::uCnsTinyChain() = default;
uCnsTinyChain::~uCnsTinyChain() = default;

bool uCnsTinyChain::setResource(std::shared_ptr<const cResource> pRes) {
  return setCnsTinyChainRes(std::dynamic_pointer_cast<const rCnsTinyChain>(std::move(pRes)));
}

bool uCnsTinyChain::setCnsTinyChainRes(std::shared_ptr<const rCnsTinyChain> pRes) {
  if (pRes == mpResource) return false;
  mpResource = std::move(pRes);
  if (!mpResource) return false;

  const rCnsTinyChain::ChainData& data = mpResource->mData;
  mAttr = data.Attr;
  mStepTime = data.StepTime;
  mGravityScaling = data.GravityScaling;
  mGlobalDamping = data.GlobalDamping;
  mGlobalTransForceCoef = data.GlobalTransForceCoef;
  mSpringScaling = data.SpringScaling;
  mWindScaling = data.WindScaling;
  mStretchRuns = data.SolveStrNum;
  mAngleRuns = data.SolveAngNum;
  mModelRuns = data.SolveMdlColNum;
  mSelfRuns = data.SolveSelColNum;
  mGroundRuns = data.SolveScrColNum;
  mChainRuns = data.SolveChnColNum;

  // The counts are those of the records that are there, whatever the data says.
  const auto& groups = mpResource->mpChainGroup;
  std::span<const rCnsTinyChain::ChainNode> nodes = mpResource->mpChainNode;
  setGroupNum(std::min<uint32_t>({data.ChainGroupNum, static_cast<uint32_t>(groups.size()), GROUP_MAX}));
  for (uint32_t g = 0; g < getGroupNum(); ++g) {
    const size_t num = std::min<size_t>(groups[g].NodeNum, nodes.size());
    getChainGroup(g)->bind(groups[g], nodes.first(num));
    nodes = nodes.subspan(num);
  }
  return true;
}

void uCnsTinyChain::setTinyChain(uModel* pModel, std::shared_ptr<const rCnsTinyChain> pRes) {
  setCnsTinyChainRes(std::move(pRes));
  attachTo(pModel);
}

void uCnsTinyChain::setTinyChainModelCollision(uModel* pModel, std::shared_ptr<const rChainCol> pRes) {
  setModelColRes(std::move(pRes));
  setModelCol(pModel);
}

void uCnsTinyChain::setModelCol(uModel* pModel) {
  mpModelCol = pModel;
  mModelColScale = pModel ? pModel->getScale().y : 1;
}

// A resource that was cleared still tells its old number.
uint32_t uCnsTinyChain::getModelColNum() const {
  if (!mpModelColRes) return 0;
  return std::min(mpModelColRes->getColInfoNum(), static_cast<uint32_t>(mpModelColRes->mpColInfo.size()));
}

void uCnsTinyChain::setCarrier(uModel* pModel) {
  mpCarrier = pModel;
  mCarrierMat = mCarrierMatOld = pModel ? pModel->getWorldNullMatrix() : QnMatrixEx::Identity;
}

void uCnsTinyChain::releaseChain() {
  setResource(nullptr);
  mpModelColRes = nullptr;
  mpDependJoints.clear();
  setGroupNum(0);
  clearGroup();
}

uCnsTinyChain::cChainGroup* uCnsTinyChain::getChainGroup(uint32_t idx) const {
  return static_cast<cChainGroup*>(getGroup(idx));
}

uModel::Joint* uCnsTinyChain::getDependentJoint(uint32_t idx) const {
  return getModel() && idx < mpDependJoints.size() ? getModel()->getJointFromIndex(mpDependJoints[idx]) : nullptr;
}

std::unique_ptr<uCnsGroup::cGroup> uCnsTinyChain::createGroup(uint32_t /*idx*/) {
  return std::make_unique<cChainGroup>(*this);
}

void uCnsTinyChain::setConstraintEnable(bool flg) {
  uConstraint::setConstraintEnable(flg);
  resetChainParam();
}

void uCnsTinyChain::resetChainParam() {
  for (uint32_t g = 0; g < getGroupNum(); ++g) getChainGroup(g)->resetParam();
  if (getModel()) mPrevModelNullMat = getModel()->getWorldNullMatrix();
}

bool uCnsTinyChain::mayAttach() {
  mIsScale = mIsScaledUnevenly = false;
  if (!getModel()) return false;
  const QnVector3& scale = getModel()->getScale();
  mIsScaledUnevenly = scale.x != scale.y || scale.y != scale.z;
  mIsScale = mIsScaledUnevenly || scale.x != 1;
  mScale = std::max({scale.x, scale.y, scale.z});
  if (mScale == 0) return false;
  mPrevModelNullMat = getModel()->getWorldNullMatrix();
  return true;
}

// Finds the joints that the chains read but don't move.
void uCnsTinyChain::reset() {
  const uModel* model = getModel();
  if (!model) return;
  std::bitset<uModel::MAX_JOINT> depends;
  for (uint32_t g = 0; g < getGroupNum(); ++g) {
    cChainGroup& group = *getChainGroup(g);
    group.markAnimated();
    group.addDependentJoints(depends);
  }
  for (uint32_t i = 0; i < getModelColNum(); ++i) {
    const nChain::ColInfo& data = getModelColData(i);
    if (data.shape == nChain::ColInfo::SHAPE_CAPSULE) depends.set(model->getJointIndexFromNo(data.pair_joint_no));
    depends.set(model->getJointIndexFromNo(data.ref_joint_no));
  }
  mpDependJoints.clear();
  for (size_t index = 0; index < depends.size(); ++index) {
    if (depends[index]) mpDependJoints.push_back(static_cast<uint8_t>(index));
  }
}

}  // namespace Quarn
