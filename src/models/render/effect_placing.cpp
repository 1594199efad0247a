#include "models/render/effect_placing.h"

#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/space/particle_renderer.h"
#include "models/render/held_effects.h"

namespace velden {
namespace {

void PutEffectUnder(GameObject& parent, GameObject& effect) {
  effect.SetParent(&parent);
  effect.transform.SetPosition({});
  effect.transform.rotation = {};
  effect.transform.scale = {1, 1, 1};
}

GameObject* NewParticleParent(GameObject* parent) {
  return parent ? parent->NewChild("ParticleParent") : World::Current().New("ParticleParent");
}

Vector3 EffectOffset(const EffectAnchor& setting, const GameObject* rider) {
  if (!rider || !setting.riderOffsets) return setting.offset;
  auto* found = setting.riderOffsets->FindOffset(RiderOffsets::ResourceIdOf(rider->name));
  return found ? setting.offset + found->Offset : setting.offset;
}

GameObject& ScaledParticleParent(GameObject& bone, GameObject& effect, const EffectAnchor& setting) {
  GameObject& parent = effect.parent() ? *effect.parent() : *NewParticleParent(&bone);
  parent.transform.scale = setting.scale;
  PutEffectUnder(parent, effect);
  return parent;
}

GameObject* FollowBone(GameObject& bone, GameObject& effect, const EffectAnchor& setting, const GameObject* rider) {
  GameObject* parent = NewParticleParent(&bone);
  parent->transform.SetPosition(EffectOffset(setting, rider));
  parent->transform.scale = setting.scale;
  parent->transform.rotation = Quaternion::FromEuler(setting.rotation);
  PutEffectUnder(*parent, effect);
  return parent;
}

GameObject* HoldPlace(GameObject& bone, GameObject& effect, const EffectAnchor& setting, const GameObject* rider) {
  GameObject& parent = ScaledParticleParent(bone, effect, setting);
  effect.Add<HeldPlace>()->Hold(EffectOffset(setting, rider) * bone.transform.WorldScale(), setting.rotation);
  return &parent;
}

GameObject* HoldRotation(GameObject& bone, GameObject& effect, const EffectAnchor& setting, bool isPlayer,
                         const GameObject* rider) {
  GameObject& parent = ScaledParticleParent(bone, effect, setting);
  parent.transform.SetPosition(EffectOffset(setting, rider));
  effect.Add<HeldRotation>()->Hold(setting.rotation + Vector3{0, isPlayer ? 0.f : 180.f, 0});
  return &parent;
}

void TieSoftParticles(GameObject& effect, Camera* camera) {
  if (!camera) return;
  for (ParticleRenderer* renderer : effect.GetInChildren<ParticleRenderer>()) {
    Ref<Material> material = renderer->SharedMaterial();
    if (material && material->ShaderName().find("VFX") != std::string_view::npos &&
        std::abs(material->GetFloat("_IsEnableSoftParticle") - 1) < 1e-5f)
      renderer->gameObject().Add<EffectShaderDepthSetting>()->Init(camera);
  }
}

}  // namespace

GameObject* EffectPlacing::PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& setting, bool isPlayer,
                                     Camera* camera, const GameObject* rider) {
  if (!camera) Log::Error("深度テクスチャを取得するためのカメラが取得できませんでした。");
  if (!effect) Log::Debug("エフェクトが見つかりません");
  if (!bone) Log::Debug("指定のボーンが見つかりません。");
  if (!effect || !bone) return nullptr;

  GameObject* parent = nullptr;
  if (setting.staysInPlace) parent = HoldPlace(*bone, *effect, setting, rider);
  if (setting.keepsRotation) parent = HoldRotation(*bone, *effect, setting, isPlayer, rider);
  if (!parent) parent = FollowBone(*bone, *effect, setting, rider);
  TieSoftParticles(*effect, camera);
  return parent;
}

GameObject* EffectPlacing::PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& setting, bool isPlayer,
                                     const Ptr<GameObject>& cameraObject, const GameObject* rider) {
  return PutOnBone(bone, effect, setting, isPlayer, cameraObject ? cameraObject->Get<Camera>() : nullptr, rider);
}

}  // namespace velden
