#include "engine/space/post_processing.h"

#include "engine/assets/shipped.h"
#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PostProcessingBehaviour)

bool ReadSetting(const Json& from, DepthOfFieldSettings& to) {
  return SettingReader(from)
      .Read("focusDistance", to.focusDistance)
      .Read("aperture", to.aperture)
      .Read("focalLength", to.focalLength)
      .Read("useCameraFov", to.useCameraFov)
      .Read("kernelSize", to.kernelSize)
      .Done();
}

static bool ReadSetting(const Json& from, DepthOfFieldModel& to) {
  return SettingReader(from).Read("enabled", to.enabled).Read("settings", to.settings).Done();
}

static bool ReadSetting(const Json& from, BloomModel& to) {
  return SettingReader(from)
      .Read("enabled", to.enabled)
      .Read("intensity", to.intensity)
      .Read("threshold", to.threshold)
      .Done();
}

void ReadAsset(const AssetSource& from, Ref<PostProcessingProfile>& to) {
  if (from.kind != "postprocessing") return;
  Ref<const Json> json = ParseJson(from.bytes);
  auto profile = New<PostProcessingProfile>();
  if (SettingReader(*json).Read("depthOfField", profile->depthOfField).Read("bloom", profile->bloom).Done())
    to = profile;
}

void PostProcessingBehaviour::Created() {
  if (!profile && !profilePath->IsNullOrEmpty()) profile = Shipped::Load<PostProcessingProfile>(profilePath);
}

}  // namespace velden
