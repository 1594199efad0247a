#include "models/character/blob_shadow.h"

#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"

namespace velden {

VELDEN_COMPONENT(BlobShadow)
VELDEN_COMPONENT(ShadowVisibility)

void BlobShadow::LateUpdate() {
  if (!chaseBone) return;
  Vector3 bone = chaseBone->transform.WorldPosition();
  pos = {bone.x, GroundY, bone.z};
  transform().SetWorldPosition(pos);
  transform().SetWorldRotation({});
  for (auto& blob : gameObject().children())
    if (auto* renderer = blob->Get<MeshRenderer>()) renderer->SetEnabled(bone.y >= UnderGroundHeight);
}

void ShadowVisibility::Init() {
  shadow = gameObject().Find("Shadow");
  if (shadow) _scale = shadow->transform.scale;
}

void ShadowVisibility::ShowShadow(bool isOn) {
  if (shadow) shadow->transform.scale = isOn ? _scale : Vector3{};
}

void ShadowVisibility::Update() {
  if (!shadow) return;
  float height = transform().WorldPosition().y;
  bool isShown = height >= ShadowMinHeight && height <= ShadowMaxHeight;
  if (shadow->activeSelf() != isShown) shadow->SetActive(isShown);
}

}  // namespace velden
