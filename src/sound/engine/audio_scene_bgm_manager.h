// Looks up each scene's music and snapshot: a mode's replacements, else what the table says.
#pragma once
#include <unordered_map>

#include "engine/objects/component.h"
#include "sound/data/audio_scene_bgm_asset.h"

namespace velden {

// Until the table is loaded every number is -1.
class AudioSceneBgmManager : public Component {
 public:
  void Load();  // unless it is already loaded
  Task LoadAndWait();
  const Ref<AudioSceneBgmAsset>& Asset() const { return _asset; }

  std::int32_t MusicOf(const String& sceneName) const;
  std::int32_t SnapshotOf(const String& sceneName) const;
  float TransitionTimeOf(const String& sceneName) const;
  std::int32_t MusicBetween(const String& before, const String& after) const;
  std::int32_t SnapshotBetween(const String& before, const String& after) const;
  float TransitionTimeBetween(const String& before, const String& after) const;

  void SetMusicOf(const String& sceneName, std::int32_t musicNumber) { _replacedMusic[sceneName.str()] = musicNumber; }
  void SetSnapshotOf(const String& sceneName, std::int32_t id) { _replacedSnapshots[sceneName.str()] = id; }
  void SetMusicBetween(const SceneChangeMusic& info);
  void RestoreAll();

 private:
  void UseTable(const Ref<AudioSceneBgmAsset>& asset);

  Ref<AudioSceneBgmAsset> _asset;
  std::unordered_map<std::string, std::int32_t> _replacedMusic, _replacedSnapshots;
  std::vector<SceneChangeMusic> _replacedMusicBetween;
};

}  // namespace velden
