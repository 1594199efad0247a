#include "models/character/blob_shadow.h"

#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"

namespace velden {

VELDEN_COMPONENT(ShadeTrans)
VELDEN_COMPONENT(ShadeVisibleController)

void ShadeTrans::LateUpdate() {
  if (!chaseBone) return;
  Vector3 bone = chaseBone->transform.WorldPosition();
  pos = {bone.x, SHADE_POS_Y, bone.z};
  transform().SetWorldPosition(pos);
  transform().SetWorldRotation({});
  for (auto& blob : gameObject().children())
    if (auto* renderer = blob->Get<MeshRenderer>()) renderer->SetEnabled(bone.y >= UnderGroundHeight);
}

void ShadeVisibleController::Init() {
  shadowTrans = gameObject().Find("Shadow");
  if (shadowTrans) _scale = shadowTrans->transform.scale;
}

void ShadeVisibleController::ShowShadow(bool isOn) {
  if (shadowTrans) shadowTrans->transform.scale = isOn ? _scale : Vector3{};
}

void ShadeVisibleController::Update() {
  if (!shadowTrans) return;
  float height = transform().WorldPosition().y;
  bool isShown = height >= SHADOW_MIN_HEIGHT && height <= SHADOW_MAX_HEIGHT;
  if (shadowTrans->activeSelf() != isShown) shadowTrans->SetActive(isShown);
}

}  // namespace velden
