#include "models/render/state_effect.h"

#include "engine/space/particle_system.h"
#include "engine/space/space_renderer.h"
#include "models/render/space_placeholder.h"

namespace velden {

void StateEffect::Init(const TemplateFile& effect, GameObject* parent, const List<BonePose>& restPoses) {
  _effect = CreateInSpace(effect, parent);
  _mover.emplace().SetRestPoses(restPoses);
}

void StateEffect::SetMove(const Ref<BoneMove>& asset) {
  if (!_effect) return;
  _mover->SetMove(asset, _effect);
  if (asset) BonePose{_effect, asset->pos, asset->scale, asset->rotate}.Apply();
}

void StateEffect::Play() {
  if (auto* system = _effect ? _effect->Get<ParticleSystem>() : nullptr) system->Play();
}

std::vector<SpaceRenderer*> StateEffect::Renderers() const {
  return _effect ? _effect->GetInChildren<SpaceRenderer>(/*inactiveToo=*/true) : std::vector<SpaceRenderer*>();
}

void StateEffect::LateUpdate() {
  if (_mover) _mover->Apply(/*includesFixed=*/false);
}

void StateEffect::Stop() {
  if (_effect) {
    _effect->SetActive(false);  // ends its particles now; the object goes with the frame
    _effect->Destroy();
  }
  _effect = nullptr;
  _mover.reset();
}

}  // namespace velden
