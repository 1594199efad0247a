#include "models/render/light_manager.h"

#include "engine/motion/camera.h"

namespace velden {

VELDEN_COMPONENT(LightManager)

namespace {
bool IsStageLight(const LightHandle& handle, LightSide side) {
  return handle.light && handle.side == side && handle.origin == LightOrigin::STAGE;
}
}  // namespace

void LightHandle::SetActive(bool isActive) const {
  if (lightObject) lightObject->SetActive(isActive);
}

Ref<LightHandle> LightManager::Create(LightSide side, LightOrigin origin, Color color, GameObject* parent) {
  auto* light = World::Current().Create<Light>(LightNames.at(static_cast<std::size_t>(side)));
  light->gameObject().SetParent(parent, /*staysInPlace=*/true);
  light->transform().SetWorldRotation(Quaternion::FromEuler(GetLightRotation(side)));
  light->color = color;
  light->cullingMask = side == LightSide::PLAYER  ? PlayerLightMask()
                       : side == LightSide::ENEMY ? EnemyLightMask()
                                                  : HomeLightMask();
  std::erase_if(_lights, [](auto& handle) { return !handle->light; });  // they went with their timelines
  return _lights.emplace_back(New<LightHandle>(&light->gameObject(), light, side, origin));
}

void LightManager::RemoveLight(Ref<LightHandle> handle) {
  if (!handle) return;
  handle->SetActive(false);
  if (handle->lightObject) handle->lightObject->Destroy();
  std::erase(_lights, handle);
}

Ref<LightHandle> LightManager::GetStageLight(LightSide side) const {
  auto found = std::ranges::find_if(_lights, [side](auto& handle) { return IsStageLight(*handle, side); });
  return found == _lights.end() ? nullptr : *found;
}

void LightManager::SetStageLightActive(bool isActive, LightSide side) {
  for (const Ref<LightHandle>& handle : _lights)
    if (IsStageLight(*handle, side)) handle->SetActive(isActive);
}

Vector3 LightManager::GetLightRotation(LightSide side) {
  return side == LightSide::ENEMY ? EnemyLightRotation : PlayerLightRotation;
}

std::int32_t LightManager::PlayerLightMask() {
  return MaskOf(Layer::Default) | MaskOf(Layer::UI) | MaskOf(Layer::TouchEffect) | MaskOf(Layer::HitEffect);
}

std::int32_t LightManager::WithLayer(std::int32_t mask, std::string_view layerName) {
  Layer layer{};
  return TryParse(layerName, layer) ? mask | MaskOf(layer) : mask;
}

}  // namespace velden
