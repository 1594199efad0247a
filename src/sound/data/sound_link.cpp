#include "sound/data/sound_link.h"

#include <charconv>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/audio/audio_clip.h"
#include "sound/audio_access.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"

namespace velden {

namespace {

// "RECORDING#1200-2450" is one of its sounds, from and to these milliseconds.
Asset LoadPartOf(const String& path, std::size_t mark) {
  auto recording = LoadSoundAsset(path.view().substr(0, mark), Asset::TypeOf<AudioClip>()).As<AudioClip>();
  int start = 0, end = 0;
  const char *at = path.view().data() + mark + 1, *last = path.view().data() + path.view().size();
  at = std::from_chars(at, last, start).ptr;
  if (at != last && *at == '-') std::from_chars(at + 1, last, end);
  auto part = recording ? AudioClip::PartOf(*recording, start, end) : nullptr;
  if (!part) SoundLog::Error("{0} is no part of a recording", path);
  return part ? Asset(part) : Asset();
}

}  // namespace

Asset LoadSoundAsset(const String& path, Asset::Type type) {
  constexpr auto ShippedClips = "Sound/clips/";
  if (auto mark = path.view().find('#'); mark != path.view().npos) return LoadPartOf(path, mark);
  String folder = ResourceLoading::GetBundleName(path);
  if (!Content::Locate(folder.view()).empty()) return Shipped::Load(path, type);
  if (path.StartsWith(ShippedClips)) {
    SoundLog::Error("{0} has not been made", path);
    return {};
  }
  return ResourceManager::Instance()->LoadAsset(folder.ToLower(), ResourceLoading::GetAssetName(path),
                                                LifeSpan::UNTIL_FOLDER_CHANGES, type);
}

}  // namespace velden
