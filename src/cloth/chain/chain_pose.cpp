#include "cloth/chain/chain.h"

namespace cloth {

const Matrix& ChainSolver::Chain::GetParentFrame(const Joint& joint) const {
  const Joint* parent = joint.GetParentJoint();
  return parent ? parent->GetWorldMatrix() : GetSkeleton()->GetWorldMatrix();
}

// Renews the frame that the chain hangs on, and returns the root's own animated frame.
Matrix ChainSolver::Chain::UpdateRoot() {
  const ChainNode& root = _nodes[0];
  const bool isOnJoint = root._attachment == ChainNode::ON_JOINT;
  const Joint* joint = nullptr;
  if (isOnJoint) joint = GetJointOf(root);
  if (root._attachment == ChainNode::ON_REFERENCE_JOINT) joint = GetSkeleton()->GetJoint(root._referenceJoint);
  if (!joint) return _rootMatrix = GetSkeleton()->GetWorldMatrix();

  const Matrix& parent = GetParentFrame(*joint);
  if (!isOnJoint || _solver.Has(READS_WORLD_POSE)) {
    _rootMatrix = parent;
    _rootMatrix.rows.translation = joint->GetWorldMatrix().rows.translation;
    return joint->GetWorldMatrix();
  }
  Matrix local = Matrix::Identity;
  local.rows.translation = {joint->GetPosition(), 1};
  if (Has(MIRRORED_ROOT)) local.rows.axisX = -local.rows.axisX;
  _rootMatrix = local * parent;
  return joint->GetLocalMatrix() * parent;
}

// In a frame without a step, the whole chain follows its root.
void ChainSolver::Chain::MeasureRootShift() {
  if (!IsReady()) return;
  UpdateRoot();
  const ChainNode& root = _nodes[0];
  const bool follows = root._attachment == ChainNode::ON_JOINT || root._attachment == ChainNode::ON_REFERENCE_JOINT;
  if (root._attachment == ChainNode::ON_TARGET) _rootMatrix.rows.translation = root._matrix.rows.translation;
  _rootShift = {follows ? _rootMatrix.Position() - root.GetPosition() : Vector3::Zero, 0};
}

// Before the sub-steps: renews the root, the animated places that are needed, and the nodes that are held.
void ChainSolver::Chain::PrepareNodes() {
  if (!IsReady()) return;
  _rootShift.w = 1;
  if (!_hasFoundSprings) FindSprings();
  Matrix animated = UpdateRoot();
  const bool allAnimated = Has(HAS_SPRINGS) && Has(SPRINGS_TO_POSE);
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    ChainNode& node = _nodes[i];
    node._hits = 0;
    if (i == 0) {
      node._animatedPosition = animated.Position();
    } else if (allAnimated || node._needsPose) {
      if (const Joint* joint = GetJointOf(node)) {
        animated = _solver.Has(READS_WORLD_POSE) ? joint->GetWorldMatrix() : joint->GetLocalMatrix() * animated;
        node._animatedPosition = animated.Position();
      }
    }
    if (node._attachment == ChainNode::ON_REFERENCE_JOINT) {
      const Joint* joint = GetSkeleton()->GetJoint(node._referenceJoint);
      if (joint) node.SetPosition(joint->GetWorldPosition());
    } else if (node._attachment == ChainNode::ON_JOINT) {
      if (node._rotationMode != ChainNode::TURNS_TO_NEXT) node._matrix = animated;
      node._matrix.rows.translation = animated.rows.translation;
    }
  }
}

void ChainSolver::Chain::MoveJoint(uint32_t index, Joint& joint, Skeleton& skeleton) {
  if (_solver.Has(SWITCHED_OFF)) return;
  ChainNode& node = _nodes[index];
  if (!_solver.IsActive()) {
    if (!_solver.Has(FOLLOWS_WHILE_INACTIVE)) return;
    node._matrix = joint.GetWorldMatrix();
    node._oldPosition = joint.GetWorldPosition();
    return;
  }
  if (_solver.Has(STEPS_IN_LATE_UPDATE) && !_solver._isInLateUpdate) return;
  if (_solver.IsStepDue()) _solver.Step(skeleton);

  const float weight = _solver.GetWeight();
  if (weight == 0) return;
  if (weight != 1) return joint.SetWorldMatrix(GetBlended(index, joint));
  Matrix matrix = node._matrix;
  if (_rootShift.w == 0) matrix.rows.translation += Vector4(_rootShift.x, _rootShift.y, _rootShift.z, 0);
  joint.SetWorldMatrix(matrix);
}

// The present length of the way from the node before, as a factor on its rest length.
float ChainSolver::Chain::GetStretch(uint32_t index, const Joint& joint) const {
  Vector3 way = _nodes[index].GetPosition() - _nodes[index - 1].GetPosition();
  const float length = joint.GetPosition().Length();
  if (NeedsUnevenScale()) {
    const Vector3& scale = GetSkeleton()->GetScale();
    way = {way.x / scale.x, way.y / scale.y, way.z / scale.z};
  }
  const float rest = NeedsUnevenScale() || MeasuresJoints() ? length : length * GetScale();
  return rest > 0 ? way.Length() / rest : 1;
}

// Blends the joint's frame from its own pose to the node's, by the weight.
Matrix ChainSolver::Chain::GetBlended(uint32_t index, const Joint& joint) const {
  const float weight = _solver.GetWeight();
  const Matrix& parent = GetParentFrame(joint);
  const Matrix local = _nodes[index]._matrix * (IsScaled() ? parent.Inverse() : parent.RigidInverse());
  Quaternion rotation;
  rotation.SetFromMatrix(local);
  const float stretch = index > 0 ? 1 + weight * (GetStretch(index, joint) - 1) : 1;
  return Matrix(Quaternion::Lerp(joint.GetRotation(), rotation, weight), joint.GetPosition() * stretch) * parent;
}

// Takes the chain along without changing its shape when the skeleton has jumped from one frame to another.
void ChainSolver::Chain::CarryOver(const Matrix& before, const Matrix& turn, const Matrix& after) {
  const auto moved = [&](const Vector3& position) {
    return (position - before.Position()).TransformedDirection(turn) + after.Position();
  };
  for (ChainNode& node : _nodes) {
    node._oldPosition = moved(node._oldPosition);
    node._matrix.SetPosition(moved(node.GetPosition()));
  }
}

void ChainSolver::Chain::FollowCarrier() {
  const Matrix &before = _solver._oldCarrierMatrix, &after = _solver._carrierMatrix;
  const float weight = _solver._carrierWeight;
  const bool rotates = _solver.Has(RIDES_ROTATION);
  const Matrix way = rotates ? (IsScaled() ? before.Inverse() : before.RigidInverse()) * after : Matrix::Identity;
  const Vector3 move = (after.Position() - before.Position()) * weight;
  const auto carried = [&](const Vector3& position) -> Vector3 {
    return rotates ? Vector3::Lerp(position, position.Transformed(way), weight) : position + move;
  };
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    ChainNode& node = _nodes[i];
    if (i == 0 || node.IsFree()) node._oldPosition = carried(node._oldPosition);
    if (node.IsFree()) node.SetPosition(carried(node.GetPosition()));
  }
}

}  // namespace cloth
