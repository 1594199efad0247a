// Which music and which snapshot each scene has. The asset "NAME.scenemusic.json".
#pragma once
#include <vector>

#include "engine/assets/asset.h"

namespace velden {

struct SceneBgmChoice {
  std::int32_t MusicNumber = -1, SnapshotId = -1;  // -1: stays as it is
  float TransitionTime = 0;                        // seconds
};
struct SceneMusic : SceneBgmChoice {
  String SceneName = "";
};
// For one way into a scene; it takes precedence over the scene's own.
struct SceneChangeMusic : SceneBgmChoice {
  String BeforeSceneName = "", AfterSceneName = "";
  bool IsBetween(const String& before, const String& after) const {
    return BeforeSceneName == before && AfterSceneName == after;
  }
};

// The first entry that fits counts. Without one, numbers are -1.
struct AudioSceneBgmAsset {
  std::vector<SceneMusic> SceneBgmList;
  std::vector<SceneChangeMusic> ConditionalSceneBgmList;

  std::int32_t MusicOf(const String& sceneName) const;
  std::int32_t SnapshotOf(const String& sceneName) const;
  float TransitionTimeOf(const String& sceneName) const;  // 0 without one
  std::int32_t MusicBetween(const String& before, const String& after) const;
  std::int32_t SnapshotBetween(const String& before, const String& after) const;
  float TransitionTimeBetween(const String& before, const String& after) const;  // -1 without one
};
const SceneChangeMusic* FindScenePair(const std::vector<SceneChangeMusic>& list, const String& before,
                                      const String& after);
void ReadAsset(const AssetSource& from, Ref<AudioSceneBgmAsset>& to);

}  // namespace velden
