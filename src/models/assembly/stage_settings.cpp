#include "models/assembly/stage_settings.h"

#include "models/render/light_manager.h"

namespace velden {

VELDEN_COMPONENT(StageFogSetting)
VELDEN_COMPONENT(StageLightSetting)

void StageFogSetting::Apply() const {
  RenderSettings& settings = RenderSettings::Current();
  settings.hasFog = HasFog;
  settings.fogColor = FogColor;
  settings.fogDensity = Density;
  settings.fogMode = Mode;
  settings.fogStartDistance = StartDistance;
  settings.fogEndDistance = EndDistance;
}

void StageLightSetting::MakeLights(StageModelKind modelType) {
  using enum StageModelKind;
  Ptr<LightManager> manager = LightManager::Instance();
  if (!manager) return;
  auto add = [&](LightSide side) {
    _lights.push_back(manager->Create(side, LightOrigin::STAGE, color, &gameObject()));
  };
  if (modelType == HOME) add(LightSide::HOME);
  if (modelType == BATTLE || modelType == GACHA) add(LightSide::PLAYER);
  if (modelType == BATTLE) add(LightSide::ENEMY);
}

void StageLightSetting::DestroyLights() {
  if (LightManager::Exists())
    for (const Ref<LightHandle>& light : _lights) LightManager::Instance()->RemoveLight(light);
  _lights.clear();
}

}  // namespace velden
