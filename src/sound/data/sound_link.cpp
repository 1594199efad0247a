#include "sound/data/sound_link.h"

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "frame/resources/resource_loading.h"
#include "sound/audio_common_system.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_manager.h"

namespace velden {

Asset LoadSoundAsset(const String& path, Asset::Type type) {
  constexpr auto ShippedClips = "Sound/clips/";
  String folder = ResourceLoading::GetBundleName(path);
  if (!Content::Locate(folder.view()).empty()) return Shipped::Load(path, type);
  if (path.StartsWith(ShippedClips)) {
    SoundLog::Error("{0} has not been made", path);
    return {};
  }
  return ResourceManager::Instance()->LoadAsset(folder.ToLower(), ResourceLoading::GetAssetName(path),
                                                ResLifeSpanSetting::GENERALLY, type);
}

}  // namespace velden
