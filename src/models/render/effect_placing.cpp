#include "models/render/effect_placing.h"

#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/space/particle_renderer.h"
#include "models/character/bones.h"
#include "models/render/held_effects.h"

namespace velden {
namespace {

void PutEffectUnder(GameObject& parent, GameObject& effect) {
  PutAtOriginOf(&parent, effect);
  effect.transform.scale = {1, 1, 1};
}

GameObject* NewParticleParent(GameObject* parent) {
  return parent ? parent->NewChild("ParticleParent") : World::Current().New("ParticleParent");
}

Vector3 EffectOffset(const EffectAnchor& anchor, const GameObject* rider) {
  if (!rider || !anchor.riderOffsets) return anchor.offset;
  auto* found = anchor.riderOffsets->FindOffset(RiderOffsets::ResourceIdOf(rider->name));
  return found ? anchor.offset + found->Offset : anchor.offset;
}

GameObject& ScaledParticleParent(GameObject& bone, GameObject& effect, const EffectAnchor& anchor) {
  GameObject& parent = effect.parent() ? *effect.parent() : *NewParticleParent(&bone);
  parent.transform.scale = anchor.scale;
  PutEffectUnder(parent, effect);
  return parent;
}

GameObject* FollowBone(GameObject& bone, GameObject& effect, const EffectAnchor& anchor, const GameObject* rider) {
  GameObject* parent = NewParticleParent(&bone);
  parent->transform.SetPosition(EffectOffset(anchor, rider));
  parent->transform.scale = anchor.scale;
  parent->transform.rotation = Quaternion::FromEuler(anchor.rotation);
  PutEffectUnder(*parent, effect);
  return parent;
}

GameObject* HoldPlace(GameObject& bone, GameObject& effect, const EffectAnchor& anchor, const GameObject* rider) {
  GameObject& parent = ScaledParticleParent(bone, effect, anchor);
  effect.Add<HeldPlace>()->Hold(EffectOffset(anchor, rider) * bone.transform.WorldScale(), anchor.rotation);
  return &parent;
}

GameObject* HoldRotation(GameObject& bone, GameObject& effect, const EffectAnchor& anchor, bool isOnPlayersSide,
                         const GameObject* rider) {
  GameObject& parent = ScaledParticleParent(bone, effect, anchor);
  parent.transform.SetPosition(EffectOffset(anchor, rider));
  effect.Add<HeldRotation>()->Hold(anchor.rotation + Vector3{0, isOnPlayersSide ? 0.f : 180.f, 0});
  return &parent;
}

void TieSoftParticles(GameObject& effect, Camera* camera) {
  if (!camera) return;
  for (ParticleRenderer* renderer : effect.GetInChildren<ParticleRenderer>()) {
    Ref<Material> material = renderer->SharedMaterial();
    if (material && material->ShaderName().find("VFX") != std::string_view::npos &&
        std::abs(material->GetFloat("_IsEnableSoftParticle") - 1) < 1e-5f)
      renderer->gameObject().Add<SoftParticleDepth>()->Init(camera);
  }
}

}  // namespace

GameObject* EffectPlacing::PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor,
                                     bool isOnPlayersSide, Camera* camera, const GameObject* rider) {
  if (!camera) Log::Error("深度テクスチャを取得するためのカメラが取得できませんでした。");
  if (!effect) Log::Debug("エフェクトが見つかりません");
  if (!bone) Log::Debug("指定のボーンが見つかりません。");
  if (!effect || !bone) return nullptr;

  GameObject* parent = nullptr;
  if (anchor.staysInPlace) parent = HoldPlace(*bone, *effect, anchor, rider);
  if (anchor.keepsRotation) parent = HoldRotation(*bone, *effect, anchor, isOnPlayersSide, rider);
  if (!parent) parent = FollowBone(*bone, *effect, anchor, rider);
  TieSoftParticles(*effect, camera);
  return parent;
}

GameObject* EffectPlacing::PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor,
                                     bool isOnPlayersSide, const Ptr<GameObject>& cameraObject,
                                     const GameObject* rider) {
  return PutOnBone(bone, effect, anchor, isOnPlayersSide, cameraObject ? cameraObject->Get<Camera>() : nullptr, rider);
}

}  // namespace velden
