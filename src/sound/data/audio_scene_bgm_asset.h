// Which music and which snapshot each scene has. The asset "NAME.scenemusic.json".
#pragma once
#include <vector>

#include "engine/assets/asset.h"

namespace velden {

struct SceneBgmChoice {
  std::int32_t ReqNo = -1, SnapshotId = -1;  // -1: as it is
  float TransitionTime = 0;                  // seconds
};
struct SceneBgmReqNo : SceneBgmChoice {
  String SceneName = "";
};
// For one way into a scene; it holds over the scene's own.
struct ConditionalSceneBgmReqNo : SceneBgmChoice {
  String BeforeSceneName = "", AfterSceneName = "";
  bool SameScenes(const String& before, const String& after) const {
    return BeforeSceneName == before && AfterSceneName == after;
  }
};

// The first entry that fits counts. Without one, numbers are -1.
struct AudioSceneBgmAsset {
  std::vector<SceneBgmReqNo> SceneBgmList;
  std::vector<ConditionalSceneBgmReqNo> ConditionalSceneBgmList;

  std::int32_t GetBgmReqNo(const String& key) const;
  std::int32_t GetSnapshotId(const String& sceneName) const;
  float GetSnapshotTransitionTime(const String& sceneName) const;  // else 0
  std::int32_t GetConditionalBgmReqNo(const String& before, const String& after) const;
  std::int32_t GetConditionalSnapshotId(const String& before, const String& after) const;
  float GetConditionalSnapshotTransitTime(const String& before, const String& after) const;  // else -1
};
const ConditionalSceneBgmReqNo* FindScenePair(const std::vector<ConditionalSceneBgmReqNo>& list, const String& before,
                                              const String& after);
void ReadAsset(const AssetSource& from, Ref<AudioSceneBgmAsset>& to);

}  // namespace velden
