#include "models/chain/tiny_chain.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "models/chain/bone_mesh.h"
#include "models/chain/tiny_chain_manager.h"

namespace velden {

VELDEN_COMPONENT(TinyChain)

TinyChain::TinyChain() { _chains.setConstraintEnable(false); }
TinyChain::~TinyChain() = default;

void TinyChain::SetChainAsset(const Ref<TinyChainAsset>& asset) {
  if (asset != _asset) BindChainAsset(asset);
}

void TinyChain::BindChainAsset(Ref<TinyChainAsset> asset) {
  _asset = std::move(asset);
  auto chains = _asset ? _asset->Chains : nullptr;
  auto colliders = _asset ? _asset->ChainCol : nullptr;
  _chains.setResourceNextMove(chains);
  _chains.setModel(&_model);
  _chains.setModelColRes(colliders);
  _chains.setModelCol(&_model);
  _chains.attachTo(&_model);
  _chains.setConstraintEnable(chains || colliders);
}

Ptr<SkinnedMeshRenderer> TinyChain::MeshRenderer() const { return _mesh ? _mesh->renderer : nullptr; }

void TinyChain::SetMesh(const Ptr<SkinnedMeshRenderer>& mesh) {
  auto bones = mesh ? std::make_unique<BoneMesh>(mesh) : nullptr;
  _model.setModel(bones.get());
  if (_model.getMesh() != bones.get()) return;  // it has no joints: the model keeps the former one
  _mesh = std::move(bones);
  _chains.attachTo(&_model);
}

void TinyChain::ReadTime() { _chains.UpdateTime(World::Current().deltaTime, World::Current().timeScale); }

void TinyChain::ReadBones() noexcept {
  if (_mesh && !_mesh->renderer) SetMesh(nullptr);
  _model.readPoses();
  ReadTime();
}

uint32_t TinyChain::NodeCount() const {
  uint32_t count = 0;
  for (uint32_t i = 0; i < _chains.getGroupNum(); ++i) count += _chains.getGroup(i)->getNodeNum();
  return count;
}

void TinyChain::WriteBones() {
  _model.writePoses();
  if (!_model.hasReadPoses()) return;
  _chains.move();
  _chains.moveAfter();
}

void TinyChain::UpdateAlone() {
  ReadBones();
  Solve();
  WriteBones();
}

void TinyChain::Enabled() {
  auto manager = TinyChainManager::Instance();
  if (manager) manager->Add(*this);
  _isManaged = bool(manager);
}

void TinyChain::FirstFrame() {
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>();
  if (meshes.empty())
    return Log::Debug(Format("TinyChain: {0} にSkinnedMeshRendererがありません。", gameObject().name));
  SetMesh(meshes.front());
  BindChainAsset(_asset);
}

void TinyChain::LateUpdate() {
  if (!_isManaged) UpdateAlone();
}

void TinyChain::Disabled() {
  _isManaged = false;
  if (auto manager = TinyChainManager::Instance())
    manager->Remove(*this);
  else
    Log::Debug(Format("detach failed : {0}", gameObject().name));
}

}  // namespace velden
