#include "sound/data/audio_scene_bgm_asset.h"

#include "sound/audio_access.h"
#include "sound/data/sound_reading.h"

namespace velden {

static bool ReadSceneChoice(SettingReader& reader, SceneBgmChoice& to) {
  return reader.Read("ReqNo", to.MusicNumber)
      .Read("SnapshotId", to.SnapshotId)
      .Read("TransitionTime", to.TransitionTime)
      .Done();
}
bool ReadSetting(const Json& from, SceneMusic& to) {
  return ReadSceneChoice(SettingReader(from).Read("SceneName", to.SceneName), to);
}
bool ReadSetting(const Json& from, SceneChangeMusic& to) {
  return ReadSceneChoice(
      SettingReader(from).Read("BeforeSceneName", to.BeforeSceneName).Read("AfterSceneName", to.AfterSceneName), to);
}
bool ReadSetting(const Json& from, AudioSceneBgmAsset& to) {
  return SettingReader(from)
      .Read("SceneBgmList", to.SceneBgmList)
      .Read("ConditionalSceneBgmList", to.ConditionalSceneBgmList)
      .Done();
}
void ReadAsset(const AssetSource& from, Ref<AudioSceneBgmAsset>& to) { ReadSoundAsset(from, "scenemusic", to); }

const SceneChangeMusic* FindScenePair(const std::vector<SceneChangeMusic>& list, const String& before,
                                      const String& after) {
  for (auto& entry : list)
    if (entry.IsBetween(before, after)) return &entry;
  return nullptr;
}

std::int32_t AudioSceneBgmAsset::MusicOf(const String& sceneName) const {
  auto* entry = FirstWith(SceneBgmList, &SceneMusic::SceneName, sceneName);
  if (entry)
    SoundLog::Info("リクエスト番号の取得。\nシーン名 : {0}\nリクエスト番号 : {1}", sceneName, entry->MusicNumber);
  else
    SoundLog::Warning("リクエスト番号の取得に失敗。\nシーン名 : {0}\nリクエスト番号「-1」を返します。", sceneName);
  return entry ? entry->MusicNumber : -1;
}

std::int32_t AudioSceneBgmAsset::SnapshotOf(const String& sceneName) const {
  auto* entry = FirstWith(SceneBgmList, &SceneMusic::SceneName, sceneName);
  if (entry)
    SoundLog::Info("スナップショットのIDの取得。\nシーン名 : {0}\nスナップショットのID : {1}", sceneName,
                   entry->SnapshotId);
  else
    SoundLog::Warning("スナップショットのIDに失敗。\nシーン名 : {0}\nスナップショットのID「-1」を返します。",
                      sceneName);
  return entry ? entry->SnapshotId : -1;
}

float AudioSceneBgmAsset::TransitionTimeOf(const String& sceneName) const {
  auto* entry = FirstWith(SceneBgmList, &SceneMusic::SceneName, sceneName);
  return entry ? entry->TransitionTime : 0;
}

std::int32_t AudioSceneBgmAsset::MusicBetween(const String& before, const String& after) const {
  auto* entry = FindScenePair(ConditionalSceneBgmList, before, after);
  if (!entry) return -1;
  SoundLog::Info("リクエスト番号の取得。\n今シーン名 : {0}\n次シーン名 : {1}\nリクエスト番号 : {2}", before, after,
                 entry->MusicNumber);
  return entry->MusicNumber;
}

std::int32_t AudioSceneBgmAsset::SnapshotBetween(const String& before, const String& after) const {
  auto* entry = FindScenePair(ConditionalSceneBgmList, before, after);
  if (!entry) return -1;
  SoundLog::Info("スナップショットのIDの取得。\n今シーン名 : {0}\n次シーン名 : {1}\nスナップショットのID : {2}", before,
                 after, entry->SnapshotId);
  return entry->SnapshotId;
}

float AudioSceneBgmAsset::TransitionTimeBetween(const String& before, const String& after) const {
  auto* entry = FindScenePair(ConditionalSceneBgmList, before, after);
  return entry ? entry->TransitionTime : -1;
}

}  // namespace velden
