#include "cloth/chain/placed_collider.h"

#include "cloth/chain/chain_solver.h"

namespace cloth {

void ChainSolver::PlaceColliders() {
  _colliders.clear();
  for (uint32_t i = 0; i < GetColliderCount(); ++i) {
    const ChainRecords::Collider& collider = GetCollider(i);
    if (collider.shape == ChainRecords::Collider::SHAPE_SPHERE) _colliders.emplace_back(GetSphere(collider));
    if (collider.shape == ChainRecords::Collider::SHAPE_CAPSULE) _colliders.emplace_back(GetCapsule(collider));
    if (collider.shape == ChainRecords::Collider::SHAPE_ORIENTED_BOX) _colliders.emplace_back(GetOrientedBox(collider));
  }
}

// Without its joint, a round collider follows the skeleton.
Vector3 ChainSolver::PlaceCollider(const StoredVector3& position, uint16_t jointNumber) const {
  return (Vector3(position) * GetColliderScale())
      .Transformed(GetColliderSkeletonOrOwn()->GetWorldMatrixOf(jointNumber));
}

Sphere ChainSolver::GetSphere(const ChainRecords::Collider& collider) const {
  return {PlaceCollider(collider.position, collider.jointNumber), GetColliderScale() * collider.radius};
}

Capsule ChainSolver::GetCapsule(const ChainRecords::Collider& collider) const {
  return {PlaceCollider(collider.position, collider.jointNumber),
          PlaceCollider(collider.extent, collider.secondJointNumber), GetColliderScale() * collider.radius};
}

// Without its joint, a box's place is in the world. The scale doesn't change its size.
OrientedBox ChainSolver::GetOrientedBox(const ChainRecords::Collider& collider) const {
  Matrix frame;
  frame.SetPoseXYZ(collider.angles, Vector3(collider.position) * GetColliderScale());
  const Joint* joint = GetColliderSkeletonOrOwn()->GetJoint(collider.jointNumber);
  return {collider.extent, joint ? frame * joint->GetWorldMatrix() : frame};
}

}  // namespace cloth
