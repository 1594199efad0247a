#include "models/character/blob_shadow.h"

#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"

namespace velden {

VELDEN_COMPONENT(BlobShadow, "ShadeTrans")
VELDEN_COMPONENT(ShadowVisibility)

void BlobShadow::LateUpdate() {
  if (!chaseBone) return;
  Vector3 bone = chaseBone->transform.WorldPosition();
  groundPosition = {bone.x, GroundY, bone.z};
  transform().SetWorldPosition(groundPosition);
  transform().SetWorldRotation({});
  for (auto& blob : gameObject().children())
    if (auto* renderer = blob->Get<MeshRenderer>()) renderer->SetEnabled(bone.y >= LowestBoneWithShadow);
}

void ShadowVisibility::Init() {
  _shadow = gameObject().Find("Shadow");
  if (_shadow) _scale = _shadow->transform.scale;
}

void ShadowVisibility::SetShadowShown(bool isOn) {
  if (_shadow) _shadow->transform.scale = isOn ? _scale : Vector3{};
}

void ShadowVisibility::Update() {
  if (!_shadow) return;
  float height = transform().WorldPosition().y;
  bool isShown = height >= LowestWithShadow && height <= HighestWithShadow;
  if (_shadow->activeSelf() != isShown) _shadow->SetActive(isShown);
}

}  // namespace velden
