#include "models/chain/swinging_chain.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "models/chain/bone_mesh.h"
#include "models/chain/swinging_chain_manager.h"

namespace velden {

VELDEN_COMPONENT(SwingingChain)

SwingingChain::SwingingChain() { _solver.SetActive(false); }
SwingingChain::~SwingingChain() = default;

void SwingingChain::SetChainAsset(const Ref<SwingingChainAsset>& asset) {
  if (asset != _asset) RebindChainAsset(asset);
}

void SwingingChain::RebindChainAsset(Ref<SwingingChainAsset> asset) {
  _asset = std::move(asset);
  auto chains = _asset ? _asset->chainResource : nullptr;
  auto colliders = _asset ? _asset->colliderResource : nullptr;
  _solver.SetResourceAtNextUpdate(chains);
  _solver.SetSkeleton(&_skeleton);
  _solver.SetColliderResource(colliders);
  _solver.SetColliderSkeleton(&_skeleton);
  _solver.AttachTo(&_skeleton);
  _solver.SetActive(chains || colliders);
}

Ptr<SkinnedMeshRenderer> SwingingChain::MeshRenderer() const { return _mesh ? _mesh->renderer : nullptr; }

void SwingingChain::SetMesh(const Ptr<SkinnedMeshRenderer>& mesh) {
  auto bones = mesh ? std::make_unique<BoneMesh>(mesh) : nullptr;
  _skeleton.SetMesh(bones.get());
  if (_skeleton.GetMesh() != bones.get()) return;  // it has no joints: the skeleton keeps the former mesh
  _mesh = std::move(bones);
  _solver.AttachTo(&_skeleton);
}

void SwingingChain::PassTimeToSolver() { _solver.SetFrameTime(World::Current().deltaTime, World::Current().timeScale); }

void SwingingChain::ReadBones() noexcept {
  if (_mesh && !_mesh->renderer) SetMesh(nullptr);
  _skeleton.ReadPoses();
  PassTimeToSolver();
}

uint32_t SwingingChain::NodeCount() const {
  uint32_t count = 0;
  for (uint32_t i = 0; i < _solver.GetGroupCount(); ++i) count += _solver.GetGroup(i)->GetNodeCount();
  return count;
}

void SwingingChain::WriteBones() {
  _skeleton.WritePoses();
  if (!_skeleton.HasReadPoses()) return;
  _solver.Update();
  _solver.LateUpdate();
}

void SwingingChain::UpdateAlone() {
  ReadBones();
  Solve();
  WriteBones();
}

void SwingingChain::Enabled() {
  auto manager = SwingingChainManager::Instance();
  if (manager) manager->Add(*this);
  _isManaged = bool(manager);
}

void SwingingChain::FirstFrame() {
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>();
  if (meshes.empty())
    return Log::Debug(Format("SwingingChain: {0} にSkinnedMeshRendererがありません。", gameObject().name));
  SetMesh(meshes.front());
  RebindChainAsset(_asset);
}

void SwingingChain::LateUpdate() {
  if (!_isManaged) UpdateAlone();
}

void SwingingChain::Disabled() {
  _isManaged = false;
  if (auto manager = SwingingChainManager::Instance())
    manager->Remove(*this);
  else
    Log::Debug(Format("detach failed : {0}", gameObject().name));
}

}  // namespace velden
