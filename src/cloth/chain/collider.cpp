#include "cloth/chain/collider.h"

#include "cloth/chain/tiny_chain.h"

namespace Quarn {

void uCnsTinyChain::placeColliders() {
  mColliders.clear();
  for (uint32_t i = 0; i < getModelColNum(); ++i) {
    const nChain::ColInfo& data = getModelColData(i);
    if (data.shape == nChain::ColInfo::SHAPE_SPHERE) mColliders.emplace_back(getSphere(data));
    if (data.shape == nChain::ColInfo::SHAPE_CAPSULE) mColliders.emplace_back(getCapsule(data));
    if (data.shape == nChain::ColInfo::SHAPE_OBB) mColliders.emplace_back(getOBB(data));
  }
}

// Without its joint, a round collider goes with the model.
QnVector3 uCnsTinyChain::placeCollider(const QnFloat3& pos, uint16_t joint_no) const {
  return (QnVector3(pos) * getColliderScale()).transform(getColliderModel()->getWorldMatrix(joint_no));
}

QnSphere uCnsTinyChain::getSphere(const nChain::ColInfo& data) const {
  return {placeCollider(data.position, data.ref_joint_no), getColliderScale() * data.radius};
}

QnCapsule uCnsTinyChain::getCapsule(const nChain::ColInfo& data) const {
  return {placeCollider(data.position, data.ref_joint_no), placeCollider(data.extent, data.pair_joint_no),
          getColliderScale() * data.radius};
}

// Without its joint, a box stands in the world as it is. Its size takes no part in the scale.
QnOBB uCnsTinyChain::getOBB(const nChain::ColInfo& data) const {
  QnMatrixEx frame;
  frame.setRotTransXYZ(data.angle, QnVector3(data.position) * getColliderScale());
  const uModel::Joint* joint = getColliderModel()->getJointFromNo(data.ref_joint_no);
  return {data.extent, joint ? frame * joint->getWorldMat() : frame};
}

}  // namespace Quarn
