#include "models/unused/ambient_light_setting.h"

#include "engine/space/lighting.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

static bool ReadSetting(const Json& from, AmbientLightSetting& to) {
  return SettingReader(from)
      .Read("_skyColor", to._skyColor)
      .Read("_horizonColor", to._horizonColor)
      .Read("_groundColor", to._groundColor)
      .Done();
}

void ReadAsset(const AssetSource& from, Ref<AmbientLightSetting>& to) { ReadSettingAsset(from, "ambient", to); }

void AmbientLightSetting::ApplyToCurrentScene() const {
  RenderSettings& settings = RenderSettings::Current();
  settings.ambientMode = AmbientMode::TRILIGHT;
  settings.ambientSkyColor = _skyColor;
  settings.ambientEquatorColor = _horizonColor;
  settings.ambientGroundColor = _groundColor;
}

void AmbientLightSetting::RevertToDefault() const { RenderSettings::Current().ambientMode = AmbientMode::SKYBOX; }

Ref<AmbientLightSetting> AmbientLightSetting::Load(const String& path, std::uint64_t lifeSpan) {
  return ResourceLoading::LoadNow<AmbientLightSetting>(path, lifeSpan);
}

void AmbientLightSetting::LoadAsync(const String& path, Action<Ref<AmbientLightSetting>> completed,
                                    std::uint64_t lifeSpan) {
  ResourceLoading::LoadLater<AmbientLightSetting>(path, std::move(completed), lifeSpan);
}

}  // namespace velden
