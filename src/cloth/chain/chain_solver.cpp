#include "cloth/chain/chain_solver.h"

#include <algorithm>
#include <bitset>

#include "cloth/chain/chain.h"
#include "cloth/chain/chain_bundle.h"

namespace cloth {

ChainSolver::ChainSolver() = default;
ChainSolver::~ChainSolver() = default;

bool ChainSolver::SetResource(std::shared_ptr<const Resource> resource) {
  return SetChainResource(std::dynamic_pointer_cast<const ChainResource>(std::move(resource)));
}

bool ChainSolver::SetChainResource(std::shared_ptr<const ChainResource> resource) {
  if (resource == _resource) return false;
  _resource = std::move(resource);
  if (!_resource) return false;

  const ChainResource::Settings& settings = _resource->settings;
  _flags = settings.flags;
  _stepTime = settings.stepTime;
  _gravityScale = settings.gravityScale;
  _globalDamping = settings.globalDamping;
  _globalInertia = settings.globalInertia;
  _springScale = settings.springScale;
  _windScale = settings.windScale;
  _stretchPasses = settings.stretchPasses;
  _anglePasses = settings.anglePasses;
  _modelCollisionPasses = settings.modelCollisionPasses;
  _selfCollisionPasses = settings.selfCollisionPasses;
  _groundCollisionPasses = settings.groundCollisionPasses;
  _chainCollisionPasses = settings.chainCollisionPasses;

  // There may be fewer records than the counts say.
  const auto& records = _resource->chains;
  std::span<const ChainResource::Node> nodes = _resource->nodes;
  SetGroupCount(std::min<uint32_t>({settings.chainCount, static_cast<uint32_t>(records.size()), MaxGroups}));
  for (uint32_t g = 0; g < GetGroupCount(); ++g) {
    const size_t count = std::min<size_t>(records[g].nodeCount, nodes.size());
    GetChain(g)->Bind(records[g], nodes.first(count));
    nodes = nodes.subspan(count);
  }
  return true;
}

void ChainSolver::SetChains(Skeleton* skeleton, std::shared_ptr<const ChainResource> resource) {
  SetChainResource(std::move(resource));
  AttachTo(skeleton);
}

void ChainSolver::SetColliders(Skeleton* skeleton, std::shared_ptr<const ColliderResource> resource) {
  SetColliderResource(std::move(resource));
  SetColliderSkeleton(skeleton);
}

void ChainSolver::SetColliderSkeleton(Skeleton* skeleton) {
  _colliderSkeleton = skeleton;
  _colliderScale = skeleton ? skeleton->GetScale().y : 1;
}

// A cleared resource still has its old count.
uint32_t ChainSolver::GetColliderCount() const {
  if (!_colliderResource) return 0;
  return std::min(_colliderResource->GetColliderCount(), static_cast<uint32_t>(_colliderResource->colliders.size()));
}

void ChainSolver::SetCarrier(Skeleton* skeleton) {
  _carrier = skeleton;
  _carrierMatrix = _oldCarrierMatrix = skeleton ? skeleton->GetWorldMatrix() : Matrix::Identity;
}

void ChainSolver::ReleaseAll() {
  SetResource(nullptr);
  _colliderResource = nullptr;
  _sourceJoints.clear();
  SetGroupCount(0);
  ClearGroups();
}

ChainSolver::Chain* ChainSolver::GetChain(uint32_t index) const { return static_cast<Chain*>(GetGroup(index)); }

Joint* ChainSolver::GetSourceJoint(uint32_t index) const {
  return GetSkeleton() && index < _sourceJoints.size() ? GetSkeleton()->GetJointAt(_sourceJoints[index]) : nullptr;
}

std::unique_ptr<GroupedConstraint::Group> ChainSolver::CreateGroup(uint32_t /*index*/) {
  return std::make_unique<Chain>(*this);
}

void ChainSolver::SetActive(bool isActive) {
  Constraint::SetActive(isActive);
  ResetChains();
}

void ChainSolver::ResetChains() {
  for (uint32_t g = 0; g < GetGroupCount(); ++g) GetChain(g)->ResetNodes();
  if (GetSkeleton()) _oldWorldMatrix = GetSkeleton()->GetWorldMatrix();
}

bool ChainSolver::MayAttach() {
  _isScaled = _isScaledUnevenly = false;
  if (!GetSkeleton()) return false;
  const Vector3& scale = GetSkeleton()->GetScale();
  _isScaledUnevenly = scale.x != scale.y || scale.y != scale.z;
  _isScaled = _isScaledUnevenly || scale.x != 1;
  _scale = std::max({scale.x, scale.y, scale.z});
  if (_scale == 0) return false;
  _oldWorldMatrix = GetSkeleton()->GetWorldMatrix();
  return true;
}

// Finds the source joints.
void ChainSolver::AllAttached() {
  const Skeleton* skeleton = GetSkeleton();
  if (!skeleton) return;
  std::bitset<Skeleton::MaxJoints> sources;
  for (uint32_t g = 0; g < GetGroupCount(); ++g) {
    Chain& chain = *GetChain(g);
    chain.MarkAnimated();
    chain.AddSourceJoints(sources);
  }
  for (uint32_t i = 0; i < GetColliderCount(); ++i) {
    const ChainRecords::Collider& collider = GetCollider(i);
    if (collider.shape == ChainRecords::Collider::SHAPE_CAPSULE)
      sources.set(skeleton->GetJointIndex(collider.secondJointNumber));
    sources.set(skeleton->GetJointIndex(collider.jointNumber));
  }
  _sourceJoints.clear();
  for (size_t index = 0; index < sources.size(); ++index) {
    if (sources[index]) _sourceJoints.push_back(static_cast<uint8_t>(index));
  }
}

}  // namespace cloth
