#include "models/assembly/stage_settings.h"

#include "models/render/light_manager.h"

namespace velden {

VELDEN_COMPONENT(StageFogSetting)
VELDEN_COMPONENT(StageLightSetting)

void StageFogSetting::Apply() const {
  RenderSettings& settings = RenderSettings::Current();
  settings.fog = IsFog;
  settings.fogColor = FogColor;
  settings.fogDensity = Density;
  settings.fogMode = Mode;
  settings.fogStartDistance = StartDistance;
  settings.fogEndDistance = EndDistance;
}

void StageLightSetting::MakeLights(StageModelCreate::STAGE_MODEL_TYPE modelType) {
  using enum StageModelCreate::STAGE_MODEL_TYPE;
  Ptr<LightManager> manager = LightManager::Instance();
  if (!manager) return;
  auto add = [&](LIGHT_LAYOUT_TYPE layout) {
    lightList.push_back(manager->Create(layout, LIGHT_CREATE_TYPE::STAGE, col, &gameObject()));
  };
  if (modelType == HOME) add(LIGHT_LAYOUT_TYPE::HOME);
  if (modelType == BATTLE || modelType == GACHA) add(LIGHT_LAYOUT_TYPE::PLAYER);
  if (modelType == BATTLE) add(LIGHT_LAYOUT_TYPE::ENEMY);
}

void StageLightSetting::DestroyLight() {
  if (LightManager::Exists())
    for (const Ref<LightHandle>& light : lightList) LightManager::Instance()->RemoveLight(light);
  lightList.clear();
}

}  // namespace velden
