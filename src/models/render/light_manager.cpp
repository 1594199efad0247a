#include "models/render/light_manager.h"

#include "engine/motion/camera.h"

namespace velden {

VELDEN_COMPONENT(LightManager)

namespace {
bool IsStageLight(const LightHandle& handle, LIGHT_LAYOUT_TYPE layout) {
  return handle.light && handle.layout == layout && handle.origin == LIGHT_CREATE_TYPE::STAGE;
}
}  // namespace

void LightHandle::SetActive(bool isActive) const {
  if (lightObj) lightObj->SetActive(isActive);
}

Ref<LightHandle> LightManager::Create(LIGHT_LAYOUT_TYPE layout, LIGHT_CREATE_TYPE origin, Color color,
                                      GameObject* parent) {
  auto* light = World::Current().Create<Light>(LightNameList.at(static_cast<std::size_t>(layout)));
  light->gameObject().SetParent(parent, true);
  light->transform().SetWorldRotation(Quaternion::FromEuler(GetLightRotation(layout)));
  light->color = color;
  light->cullingMask = layout == LIGHT_LAYOUT_TYPE::PLAYER  ? PlayerLightMask()
                       : layout == LIGHT_LAYOUT_TYPE::ENEMY ? EnemyLightMask()
                                                            : HomeLightMask();
  std::erase_if(lightHandles, [](auto& handle) { return !handle->light; });  // they went with their timelines
  return lightHandles.emplace_back(New<LightHandle>(&light->gameObject(), light, layout, origin));
}

void LightManager::RemoveLight(Ref<LightHandle> handle) {
  if (!handle) return;
  handle->SetActive(false);
  if (handle->lightObj) handle->lightObj->Destroy();
  std::erase(lightHandles, handle);
}

Ref<LightHandle> LightManager::GetStageLight(LIGHT_LAYOUT_TYPE layout) const {
  auto found = std::ranges::find_if(lightHandles, [layout](auto& handle) { return IsStageLight(*handle, layout); });
  return found == lightHandles.end() ? nullptr : *found;
}

void LightManager::SetStageLightActive(bool isActive, LIGHT_LAYOUT_TYPE layout) {
  for (const Ref<LightHandle>& handle : lightHandles)
    if (IsStageLight(*handle, layout)) handle->SetActive(isActive);
}

Vector3 LightManager::GetLightRotation(LIGHT_LAYOUT_TYPE layout) {
  return layout == LIGHT_LAYOUT_TYPE::ENEMY ? ENEMY_LIGHT_ROTATION : PlayerLightRotation;
}

std::int32_t LightManager::PlayerLightMask() {
  return MaskOf(Layer::Default) | MaskOf(Layer::UI) | MaskOf(Layer::TouchEffect) | MaskOf(Layer::HitEffect);
}

std::int32_t LightManager::WithLayer(std::int32_t mask, std::string_view layerName) {
  Layer layer{};
  return TryParse(layerName, layer) ? mask | MaskOf(layer) : mask;
}

}  // namespace velden
