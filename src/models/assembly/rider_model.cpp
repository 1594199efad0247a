#include "models/assembly/rider_model.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/chain/tiny_chain.h"

namespace velden {

VELDEN_COMPONENT(RiderModel)

void RiderModel::Init() {
  for (TinyChain* chain : gameObject().GetInChildren<TinyChain>()) chainList.push_back(chain);
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>();
  _skinnedMeshRenderers.assign(meshes.begin(), meshes.end());
}

void RiderModel::ResetChain() {
  for (auto& chain : chainList) {
    chain->Chains().restart();
    chain->Chains().warpChain();
  }
}

void RiderModel::SwingOnlyWhenSeen(bool isOn) {
  SetEnabled(isOn);
  if (!isOn) SetChainsEnabled(true);
}

void RiderModel::SetChainsEnabled(bool isOn) {
  for (auto& chain : chainList) chain->SetEnabled(isOn);
}

void RiderModel::SetVisible(bool visible) {
  for (auto& mesh : _skinnedMeshRenderers)
    if (mesh) mesh->SetEnabled(visible);
}

bool RiderModel::IsSeen() const {
  return std::ranges::any_of(_skinnedMeshRenderers, [](auto& mesh) { return mesh && mesh->IsVisible(); });
}

void RiderModel::Update() {
  if (chainList.empty()) return;
  bool hasPerspective = std::ranges::any_of(Camera::All(), [](Camera* camera) { return !camera->isOrthographic; });
  bool isSeen = hasPerspective && IsSeen();
  // At a battle's top speed whole motions pass while hair barely moves, and it would flip up.
  constexpr float FastestTime = 3;
  bool isSwinging = isSeen && World::Current().timeScale < FastestTime;
  if (isSwinging && !chainList.front()->enabled()) ResetChain();  // it may have gone anywhere meanwhile
  SetChainsEnabled(isSwinging);
}

}  // namespace velden
