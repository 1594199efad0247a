#include "cloth/chain/constraint_group.h"

#include <utility>

namespace Quarn {
namespace {

class PlainGroup : public uCnsGroup::cGroupOf<uCnsGroup::cNode> {
 public:
  using cGroupOf::cGroupOf;

 protected:
  void createNode(uint32_t idx) override { mppNodes.emplace(mppNodes.begin() + idx); }
};

}  // namespace

uCnsGroup::uCnsGroup() = default;
uCnsGroup::~uCnsGroup() = default;

void uCnsGroup::setResourceNextMove(std::shared_ptr<const cResource> pRes) {
  mpTmpResource = std::move(pRes);
  if (!mpTmpResource) setResource(nullptr);
}

void uCnsGroup::move() {
  mIsStepDone = false;
  if (!mpTmpResource) return;
  const bool bound = setResource(std::exchange(mpTmpResource, nullptr));
  if (bound && !mppGroups.empty() && getModel()) update();
}

void uCnsGroup::setPri(uint32_t pri) {
  uConstraint::setPri(pri);
  for (auto& group : mppGroups) group->setPri(pri + 1);  // on a shared joint, the nodes come after their owner
}

void uCnsGroup::update() {
  remove();
  if (!getModel() || mppGroups.empty() || !mayAttach()) return;
  for (auto& group : mppGroups) group->update(false);
  for (auto& group : mppGroups) {
    if (group->isReady()) setConstraint(getModel(), group->getNode(0)->getJointNo());
  }
  reset();
}

void uCnsGroup::remove() {
  for (auto& group : mppGroups) group->remove(false);
  removeConstraint();
}

void uCnsGroup::attachTo(uModel* pModel) {
  setModel(pModel);
  if (pModel && !mppGroups.empty()) {
    update();
  } else {
    remove();
  }
}

std::unique_ptr<uCnsGroup::cGroup> uCnsGroup::createGroup(uint32_t /*idx*/) {
  return std::make_unique<PlainGroup>(*this);
}

bool uCnsGroup::insertGroup(uint32_t idx) {
  if (idx > getGroupNum() || getGroupNum() >= GROUP_MAX) return false;
  mppGroups.insert(mppGroups.begin() + idx, createGroup(idx));
  resetGroupRef();
  return true;
}

bool uCnsGroup::deleteGroup(uint32_t idx) {
  if (idx >= getGroupNum()) return false;
  mppGroups[idx]->remove(false);
  mppGroups.erase(mppGroups.begin() + idx);
  resetGroupRef();
  return true;
}

int uCnsGroup::addGroup() { return insertGroup(getGroupNum()) ? static_cast<int>(getGroupNum()) - 1 : -1; }

void uCnsGroup::setGroupNum(uint32_t num) {
  if (num == getGroupNum()) return;
  remove();
  if (num < getGroupNum()) mppGroups.resize(num);
  while (getGroupNum() < num) mppGroups.push_back(createGroup(getGroupNum()));
  resetGroupRef();
}

void uCnsGroup::clearGroup() {
  remove();
  mppGroups.clear();
}

uint32_t uCnsGroup::cCnsChild::getDependentJointNum() const { return mpGroup->getDependentJointNum(mIndex); }
uModel::Joint* uCnsGroup::cCnsChild::getDependentJoint(uint32_t Idx) const {
  return mpGroup->getDependentJoint(mIndex, Idx);
}
void uCnsGroup::cCnsChild::adjust(uModel::Joint& pjnt, uModel& pmod) { mpGroup->adjust(mIndex, pjnt, pmod); }

void uCnsGroup::cGroup::setPri(uint32_t pri) {
  for (auto& child : mpCnsChildren) child.setPri(pri);
}

bool uCnsGroup::cGroup::update(bool resetFlg) {
  mIsReady = false;
  uModel* model = getModel();
  if (model && getNodeNum() > 0) {
    for (uint32_t i = 0; i < getNodeNum(); ++i) {
      if (mpCnsChildren[i].setConstraint(model, getNode(i)->getJointNo())) continue;
      remove(false);
      return false;
    }
    mIsReady = true;
    init();
  }
  if (resetFlg) mpCnsGroup.reset();
  return mIsReady;
}

void uCnsGroup::cGroup::remove(bool resetFlg) {
  for (auto& child : mpCnsChildren) child.removeConstraint();
  mIsReady = false;
  if (resetFlg) mpCnsGroup.reset();
}

void uCnsGroup::cGroup::setNodeNum(uint32_t num) {
  if (num == getNodeNum()) return;
  remove(false);
  while (getNodeNum() > num) dropNode(getNodeNum() - 1);
  while (getNodeNum() < num) createNode(getNodeNum());
  resizeCnsChildren();
}

bool uCnsGroup::cGroup::insertNode(uint32_t idx) {
  if (idx > getNodeNum()) return false;
  remove(false);
  createNode(idx);
  resizeCnsChildren();
  return true;
}

bool uCnsGroup::cGroup::deleteNode(uint32_t idx) {
  if (idx >= getNodeNum()) return false;
  remove(false);
  dropNode(idx);
  resizeCnsChildren();
  return true;
}

void uCnsGroup::cGroup::clearNode() { setNodeNum(0); }

void uCnsGroup::cGroup::resizeCnsChildren() {
  mpCnsChildren = std::vector<cCnsChild>(getNodeNum());  // new ones: a child never changes its node
  for (uint32_t i = 0; i < getNodeNum(); ++i) {
    mpCnsChildren[i].mpGroup = this;
    mpCnsChildren[i].mIndex = i;
  }
  resetNodeRef();
}

}  // namespace Quarn
