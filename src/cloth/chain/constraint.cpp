#include "cloth/chain/constraint.h"

#include <array>
#include <utility>

namespace Quarn {
namespace {

constexpr int MaxOnJoint = 32;

uConstraint* listOf(const uModel::Joint& joint) {
  return joint.getConstraint() ? joint.getConstraint()->getUConstraint() : nullptr;
}

}  // namespace

void uConstraint::cConstraint::adjust(uModel::Joint& pjnt, uModel& pmod) {
  for (uConstraint* cns = &mpParent; cns; cns = cns->mpNextCns) cns->adjust(pjnt, pmod);
}

uModel::Constraint* uConstraint::cConstraint::getNextConstraint() const {
  return mpParent.mpNextCns ? &mpParent.mpNextCns->mConstraint : nullptr;
}

uModel::Constraint* uConstraint::cConstraint::getPrevConstraint() const {
  return mpParent.mpPrevCns ? &mpParent.mpPrevCns->mConstraint : nullptr;
}

void uConstraint::setPri(uint32_t Pri) {
  mPri = Pri;
  sortByPri();
}

bool uConstraint::setResource(std::shared_ptr<const cResource> pRes) {
  const auto* resource = dynamic_cast<const rConstraint*>(pRes.get());
  if (!resource) return false;
  mPri = resource->mPri;
  mID = resource->mID;
  return true;
}

void uConstraint::setModel(uModel* pModel) {
  if (mpModel) remove();
  mpModel = pModel;
}

void uConstraint::attachTo(uModel* pModel) {
  setModel(pModel);
  update();
}

bool uConstraint::checkJointNo(const uModel* pModel, uint32_t JntNo) {
  return JntNo <= 0xFF && (!pModel || pModel->getJointFromNo(JntNo));
}

bool uConstraint::setConstraint(uModel* pModel, uint32_t JntNo) {
  removeConstraint();
  return pModel && checkJointNo(pModel, JntNo) && setConstraint(pModel->getJointFromNo(JntNo));
}

bool uConstraint::setConstraint(uModel::Joint* pJnt) {
  removeConstraint();
  if (!pJnt) return false;
  uConstraint* last = listOf(*pJnt);
  if (!last) {
    mpParentJnt = pJnt;
    mOrder = 0;
    pJnt->setConstraint(&mConstraint);
    return true;
  }
  int order = 0;
  for (;; last = last->mpNextCns) {
    last->mOrder = order++;
    if (!last->mpNextCns) break;
  }
  if (order == MaxOnJoint) return false;
  mpParentJnt = pJnt;
  link(last, order);
  setPri(mPri);
  return true;
}

bool uConstraint::removeConstraint() {
  if (!mpParentJnt) return false;
  if (mpNextCns) mpNextCns->mpPrevCns = mpPrevCns;
  if (mpPrevCns) {
    mpPrevCns->mpNextCns = mpNextCns;
  } else {
    mpParentJnt->setConstraint(mpNextCns ? &mpNextCns->mConstraint : nullptr);
  }
  mpPrevCns = mpNextCns = nullptr;
  mpParentJnt = nullptr;
  mOrder = -1;
  return true;
}

void uConstraint::sortByPri() {
  if (!mpParentJnt) return;
  std::array<uConstraint*, MaxOnJoint> table;
  int num = 0;
  uConstraint* head = this;
  while (head->mpPrevCns) head = head->mpPrevCns;
  for (uConstraint* cns = head; cns; cns = cns->mpNextCns) table[num++] = cns;
  if (num < 2) return;
  // Constraints of equal priority may change places here; the order that this gives is the one to keep.
  for (int i = 0; i < num - 1; ++i) {
    for (int k = i + 1; k < num; ++k) {
      if (table[i]->mPri > table[k]->mPri) std::swap(table[i], table[k]);
    }
  }
  for (int i = 0; i < num; ++i) {
    table[i]->mpNextCns = nullptr;
    table[i]->link(i > 0 ? table[i - 1] : nullptr, i);
  }
  mpParentJnt->setConstraint(&table[0]->mConstraint);
}

void uConstraint::link(uConstraint* pPrev, int order) {
  mpPrevCns = pPrev;
  if (pPrev) pPrev->mpNextCns = this;
  mOrder = order;
}

}  // namespace Quarn
