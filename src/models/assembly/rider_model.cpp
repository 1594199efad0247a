#include "models/assembly/rider_model.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/chain/swinging_chain.h"

namespace velden {

VELDEN_COMPONENT(RiderModel)

void RiderModel::Init() {
  for (SwingingChain* chain : gameObject().GetInChildren<SwingingChain>()) chains.push_back(chain);
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>();
  _skinnedMeshRenderers.assign(meshes.begin(), meshes.end());
}

void RiderModel::ResetChains() {
  for (auto& chain : chains) {
    chain->Solver().Restart();
    chain->Solver().FollowJump();
  }
}

void RiderModel::SetSwingsOnlyWhenSeen(bool isOn) {
  SetEnabled(isOn);
  if (!isOn) SetChainsEnabled(true);
}

void RiderModel::SetChainsEnabled(bool isOn) {
  for (auto& chain : chains) chain->SetEnabled(isOn);
}

void RiderModel::SetVisible(bool visible) {
  for (auto& mesh : _skinnedMeshRenderers)
    if (mesh) mesh->SetEnabled(visible);
}

bool RiderModel::IsSeen() const {
  return std::ranges::any_of(_skinnedMeshRenderers, [](auto& mesh) { return mesh && mesh->IsVisible(); });
}

void RiderModel::Update() {
  if (chains.empty()) return;
  bool hasPerspective = std::ranges::any_of(Camera::All(), [](Camera* camera) { return !camera->isOrthographic; });
  bool isSeen = hasPerspective && IsSeen();
  // At a battle's top speed whole motions pass while hair barely moves, and it would flip up.
  constexpr float FastestTime = 3;
  bool isSwinging = isSeen && World::Current().timeScale < FastestTime;
  if (isSwinging && !chains.front()->enabled()) ResetChains();  // the model may have moved anywhere meanwhile
  SetChainsEnabled(isSwinging);
}

}  // namespace velden
