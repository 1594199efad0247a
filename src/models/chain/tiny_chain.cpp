#include "models/chain/tiny_chain.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "models/chain/bone_mesh.h"
#include "models/chain/tiny_chain_manager.h"

namespace velden {

VELDEN_COMPONENT(TinyChain)

TinyChain::TinyChain() { _cnsTinyChain.setConstraintEnable(false); }
TinyChain::~TinyChain() = default;

void TinyChain::SetTinyRes(const Ref<TinyChainAsset>& asset) {
  if (asset != _tinyRes) UpdateTinyChainAsset(asset);
}

void TinyChain::UpdateTinyChainAsset(Ref<TinyChainAsset> asset) {
  _tinyRes = std::move(asset);
  auto chains = _tinyRes ? _tinyRes->CnsTinyChain : nullptr;
  auto colliders = _tinyRes ? _tinyRes->ChainCol : nullptr;
  _cnsTinyChain.setResourceNextMove(chains);
  _cnsTinyChain.setModel(&_model);
  _cnsTinyChain.setModelColRes(colliders);
  _cnsTinyChain.setModelCol(&_model);
  _cnsTinyChain.setAttr(_cnsTinyChain.getAttr() | Quarn::uCnsTinyChain::ATTR_JOINT_SCALE);
  _cnsTinyChain.setModelUpdate(&_model);
  _cnsTinyChain.setConstraintEnable(chains || colliders);
}

Ptr<SkinnedMeshRenderer> TinyChain::MeshRenderer() const { return _mesh ? _mesh->renderer : nullptr; }

void TinyChain::SetMesh(const Ptr<SkinnedMeshRenderer>& mesh) {
  auto bones = mesh ? std::make_unique<BoneMesh>(mesh) : nullptr;
  _model.setModel(bones.get());
  if (_model.getMesh() != bones.get()) return;  // it has no joints: the model keeps the former one
  _mesh = std::move(bones);
  _cnsTinyChain.setModelUpdate(&_model);
}

void TinyChain::ReadTime() { _cnsTinyChain.UpdateTime(World::Current().deltaTime, World::Current().timeScale); }

void TinyChain::ReadBones() noexcept {
  if (_mesh && !_mesh->renderer) SetMesh(nullptr);
  _model.updateJointWorldMatrixOnly();
  ReadTime();
}

uint32_t TinyChain::NodeCount() const {
  uint32_t count = 0;
  for (uint32_t i = 0; i < _cnsTinyChain.getGroupNum(); ++i) count += _cnsTinyChain.getGroup(i)->getNodeNum();
  return count;
}

void TinyChain::WriteBones() {
  _model.writePoses();
  if (!_model.IsUpdate()) return;
  _cnsTinyChain.move();
  _cnsTinyChain.moveAfter();
}

void TinyChain::UpdateAlone() {
  ReadBones();
  Solve();
  WriteBones();
}

void TinyChain::Enabled() {
  auto manager = TinyChainManager::Instance();
  if (manager) manager->Add(*this);
  _attachManager = bool(manager);
}

void TinyChain::FirstFrame() {
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>();
  if (meshes.empty())
    return Log::Debug(Format("TinyChain: {0} にSkinnedMeshRendererがありません。", gameObject().name));
  SetMesh(meshes.front());
  UpdateTinyChainAsset(_tinyRes);
}

void TinyChain::LateUpdate() {
  if (!_attachManager) UpdateAlone();
}

void TinyChain::Disabled() {
  _attachManager = false;
  if (auto manager = TinyChainManager::Instance())
    manager->Remove(*this);
  else
    Log::Debug(Format("detach failed : {0}", gameObject().name));
}

}  // namespace velden
