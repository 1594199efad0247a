#include "cloth/chain/chain.h"

#include <algorithm>

#include "cloth/chain/chain_bundle.h"

namespace cloth {

ChainSolver::ChainNode::ChainNode(Chain& chain, uint32_t index)
    : _attachment(index == 0 ? ON_JOINT : FREE), _chain(&chain) {}

void ChainSolver::ChainNode::SetAttachment(uint8_t attachment) {
  _attachment = attachment;
  _chain->_hasFoundSprings = false;
}

void ChainSolver::ChainNode::SetLength(float length) {
  _length = length;
  _coneCosine = Math::CosineFromTable(_coneAngle * 0.5f);
  _coneSine = Math::SineFromTable(_coneAngle * 0.5f);
}

void ChainSolver::ChainNode::SetConeAngle(float angle) {
  _coneAngle = std::min(angle, Math::TwoPi);
  SetLength(_length);
}

bool ChainSolver::ChainNode::LimitsAngles() const { return _chain->Has(Chain::LIMITS_ANGLES); }

Matrix ChainSolver::ChainNode::GetPlacedConeFrame() const {
  Matrix frame = _coneFrame;
  frame.rows.translation = _matrix.rows.translation;
  return frame;
}

void ChainSolver::ChainNode::SetConeAnglesZXY(const Vector3& angles) {
  _coneFrame.SetRotationZXY(Vector3::PerComponent(Math::ToRadians, angles));
}

Vector3 ChainSolver::ChainNode::GetConeAnglesZXY() const {
  return Vector3::PerComponent(Math::ToDegrees, _coneFrame.AnglesZXY());
}

void ChainSolver::ChainNode::AddForce(const Vector3& force) { Move(force * (_chain->GetSubStepTime() / _mass)); }

void ChainSolver::ChainNode::Shift(const Vector3& way) {
  Move(way);
  _oldPosition += way;
}

void ChainSolver::ChainNode::Bind(const ChainResource::Node& settings, float scale) {
  _jointNumber = settings.jointNumber;
  _flags = settings.flags;
  _attachment = settings.attachment;
  _rotationMode = settings.rotationMode;
  _limitMode = settings.flags & NO_ANGLE_LIMIT ? NO_LIMIT : settings.limitMode;
  _referenceJoint = settings.referenceJoint;
  _shape = settings.shape;
  _groundShape = settings.groundShape;
  _radius = scale * settings.radius;
  _coneFrame = settings.coneFrame;
  SetConeAngle(settings.coneAngle);
  _mass = settings.mass;
  _stiffness = settings.stiffness;
}

void ChainSolver::Chain::CreateNode(uint32_t index) { _nodes.emplace(_nodes.begin() + index, *this, index); }

void ChainSolver::Chain::Bind(const ChainResource::Chain& settings, std::span<const ChainResource::Node> nodes) {
  SetNodeCount(static_cast<uint32_t>(nodes.size()));
  _flags = settings.flags;
  _collisionAttributes = settings.collisionAttributes;
  _collisionGroup = settings.collisionGroup;
  _collisionType = settings.collisionType;
  _gravity = settings.gravity;
  _damping = settings.damping;
  _inertia = settings.inertia;
  _spring = settings.spring;
  _wind = settings.wind;
  _maxSpeed = settings.maxSpeed;
  _friction = settings.friction;
  _rebound = settings.rebound;
  for (uint32_t i = 0; i < GetNodeCount(); ++i) _nodes[i].Bind(nodes[i], GetScale());
  _hasFoundSprings = false;
}

void ChainSolver::Chain::Attached() {
  if (!GetSkeleton() || !IsReady()) return;
  _hasFoundSprings = false;
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    const Joint* joint = GetJointOf(_nodes[i]);
    if (!joint) continue;
    _nodes[i]._matrix = joint->GetWorldMatrix();
    _nodes[i]._oldPosition = joint->GetWorldPosition();
    if (i > 0) _nodes[i - 1].SetLength(MeasureSegment(i, *joint));
    if (i + 1 < GetNodeCount()) {
      const Joint* next = GetJointOf(_nodes[i + 1]);
      const Vector3 direction = next ? next->GetRestPosition().Normalized() : Vector3::Zero;
      _nodes[i]._restDirection = direction.SquaredLength() > Math::SmallestFloat ? direction : Vector3::AxisY;
    }
  }
}

// A spring pulls its node to its rest place. That is kept in the frame of an earlier node: the one before the last free
// node before this one, or else the root.
void ChainSolver::Chain::FindSprings() {
  _hasFoundSprings = true;
  int last = 0;  // the last free node so far
  for (int i = 1; i < static_cast<int>(GetNodeCount()); ++i) {
    ChainNode& node = _nodes[i];
    const Joint* joint = GetJointOf(node);
    const Joint* lastJoint = last > 0 ? GetJointOf(_nodes[last]) : nullptr;
    node._springBase = lastJoint ? last - 1 : ChainNode::FromRoot;
    node._springPosition = joint ? joint->GetPosition() : Vector3::Zero;
    if (lastJoint) node._springPosition = node._springPosition.Transformed(lastJoint->GetLocalMatrix());
    if (node.IsFree()) last = i;
  }
}

// The rest length of the segment that ends at node i.
float ChainSolver::Chain::MeasureSegment(uint32_t i, const Joint& joint) const {
  if (!MeasuresJoints() && !NeedsUnevenScale()) return joint.GetPosition().Length() * GetScale();
  const Joint* from = MeasuresJoints() ? GetJointOf(_nodes[i - 1]) : joint.GetParentJoint();
  return from ? (joint.GetWorldPosition() - from->GetWorldPosition()).Length() : _nodes[i - 1]._length;
}

void ChainSolver::Chain::ResetNodes() {
  if (!IsReady() || !GetSkeleton()) return;
  if (NeedsUnevenScale()) return Attached();
  if (_solver.Has(FOLLOWS_WHILE_INACTIVE)) return;
  for (ChainNode& node : _nodes) {
    const Joint* joint = GetJointOf(node);
    if (!joint) continue;
    node._matrix = joint->GetWorldMatrix();
    node._oldPosition = node._animatedPosition = joint->GetWorldPosition();
    node._hits = 0;
  }
}

// The last node that is held at its joint needs its animated place, and so do all nodes before it.
void ChainSolver::Chain::MarkAnimated() {
  const auto last = std::find_if(_nodes.rbegin(), _nodes.rend(),
                                 [](const ChainNode& node) { return node._attachment == ChainNode::ON_JOINT; });
  std::for_each(last, _nodes.rend(), [](ChainNode& node) { node._needsPose = true; });
}

void ChainSolver::Chain::AddSourceJoints(std::bitset<Skeleton::MaxJoints>& sources) const {
  if (_nodes.empty()) return;
  const Joint* root = GetJointOf(_nodes[0]);
  if (root && root->GetParentIndex() != Skeleton::NoJoint) sources.set(root->GetParentIndex());
  for (const ChainNode& node : _nodes) {
    if (node._attachment == ChainNode::ON_REFERENCE_JOINT && GetJointOf(node)) {
      sources.set(GetSkeleton()->GetJointIndex(node._referenceJoint));
    }
  }
}

float ChainSolver::Chain::GetChainLength() const {
  float length = 0;
  for (uint32_t i = 1; GetSkeleton() && i < GetNodeCount(); ++i) {
    const Joint *from = GetJointOf(_nodes[i - 1]), *to = GetJointOf(_nodes[i]);
    if (from && to) length += (to->GetWorldPosition() - from->GetWorldPosition()).Length();
  }
  return length;
}

void ChainSolver::Chain::Shift(const Vector3& way) {
  for (ChainNode& node : _nodes) node.Shift(way);
}

// These two compute this chain alone.
void ChainSolver::Chain::SolveStretch() { ChainBundle(*this).SolveStretch(); }
void ChainSolver::Chain::SolveModelCollisions() { ChainBundle(*this).SolveModelCollisions(); }

}  // namespace cloth
