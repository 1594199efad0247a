// Looks up each scene's music and snapshot: what a mode has put in their place, else what the table says.
#pragma once
#include <unordered_map>

#include "engine/objects/component.h"
#include "sound/data/audio_scene_bgm_asset.h"

namespace velden {

// Until the table is loaded every number is -1.
class AudioSceneBgmManager : public Component {
 public:
  void Load();  // unless it is loaded
  Task LoadCoroutine();
  const Ref<AudioSceneBgmAsset>& Asset() const { return _asset; }

  std::int32_t GetBgmReqNo(const String& sceneName) const;
  std::int32_t GetSnapshotId(const String& sceneName) const;
  float GetSnapshotTransitTime(const String& sceneName) const;
  std::int32_t GetConditionalBgmReqNo(const String& before, const String& after) const;
  std::int32_t GetConditionalSnapshotId(const String& before, const String& after) const;
  float GetConditionalSnapshotTransitTime(const String& before, const String& after) const;

  void SetSceneBgmReqNo(const String& sceneName, std::int32_t reqId) { _overrideSceneBgmId[sceneName.str()] = reqId; }
  void SetSceneSnapshotId(const String& sceneName, std::int32_t id) { _overrideSnapshotId[sceneName.str()] = id; }
  void SetSceneConditionalBgmInfo(const ConditionalSceneBgmReqNo& info);
  void ClearOverrideSceneBgms();

 private:
  void Take(const Ref<AudioSceneBgmAsset>& asset);

  Ref<AudioSceneBgmAsset> _asset;
  std::unordered_map<std::string, std::int32_t> _overrideSceneBgmId, _overrideSnapshotId;
  std::vector<ConditionalSceneBgmReqNo> _overrideConditionalBgmInfo;
};

}  // namespace velden
