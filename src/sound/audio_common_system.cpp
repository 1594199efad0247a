#include "sound/audio_common_system.h"

#include <cmath>
#include <cstdlib>

#include "engine/objects/world.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_scene_bgm_manager.h"

namespace velden {

static constexpr float RadiansInDegree = 0.0174532924f;

float AudioCommonSystem::ToDecibels(float v) {
  return v == 0 ? -DECIBEL_MAX_VAL : static_cast<float>(20 * std::log10(static_cast<double>(v)));
}
float AudioCommonSystem::FromDecibels(float v) {
  return v <= -DECIBEL_MAX_VAL ? 0 : static_cast<float>(std::pow(10.0, static_cast<double>(v) / 20));
}
float AudioCommonSystem::ToCents(float v) { return (v - 1) * (v > 1 ? 1200 : 2400); }
float AudioCommonSystem::FromCents(float v) { return 1 + v / (v > 0 ? 1200 : 2400); }
float AudioCommonSystem::FromPan(std::int32_t v) { return -std::cos(v / 255.f * 360 * RadiansInDegree); }
float AudioCommonSystem::FromBankPan(std::int32_t v) { return std::sin(v / 64.f * 90 * RadiansInDegree); }

String AudioCommonSystem::CollaboPath(const String& basePath, const String& switchingName) {
  if (switchingName.IsNullOrEmpty() || !switchingName.Contains("clb")) return basePath;
  std::string path = basePath.Replace("Sound", ("Sound_clb/" + switchingName).view()).str();
  std::size_t ending = path.find("_srqr");
  if (ending == path.npos) ending = path.find("_stqr");
  if (ending != path.npos) path.insert(ending, "_" + switchingName.str());
  return path;
}

String AudioCommonSystem::ConvertPathToAssetName(const String& path, const String& extName) {
  String name = path.Replace("\\", "/");
  for (const String& part : {String("Assets/"), String("Resources/"), String("BundlizeTarget/"), extName})
    if (!part.IsNullOrEmpty()) name = name.Replace(part.view(), "");
  return name;
}

void AudioCommonSystem::ReplaceSceneMusic(std::int32_t bgmReqNo, std::int32_t snapshotId, std::int32_t replacedReqNo,
                                          const Func<bool, const SceneMusic&>& checkFunc) {
  AudioSceneBgmManager& scenes = GetAudioManager()->SceneBgmManager();
  if (!scenes.Asset()) return;
  SoundLog::Info("bgmReqNo : {0}\nsnapshotId : {1}\nsearchReqNo : {2}", bgmReqNo, snapshotId, replacedReqNo);
  for (const SceneMusic& entry : scenes.Asset()->SceneBgmList) {
    if (entry.ReqNo != replacedReqNo || (checkFunc && !checkFunc(entry))) continue;
    scenes.SetMusicOf(entry.SceneName, bgmReqNo);
    scenes.SetSnapshotOf(entry.SceneName, snapshotId);
  }
  for (SceneChangeMusic entry : scenes.Asset()->ConditionalSceneBgmList) {
    if (entry.ReqNo != replacedReqNo) continue;
    entry.ReqNo = bgmReqNo;
    entry.SnapshotId = snapshotId;
    scenes.SetMusicBetween(entry);
  }
}

void AudioCommonSystem::RestoreSceneMusic() { GetAudioManager()->SceneBgmManager().RestoreAll(); }

bool AudioCommonSystem::isDebugLog = std::getenv("VELDEN_SOUND_LOG");
void AudioCommonSystem::DebugLog(const String& log) {
  if (isDebugLog) Log::Debug("sound: " + log);
}
void AudioCommonSystem::DebugLogWarning(const String& log) { Log::Debug("sound warning: " + log); }
void AudioCommonSystem::DebugLogError(const String& log) { Log::Debug("sound error: " + log); }

const List<String>& AudioCommonSystem::Asked() {
  static constinit Global<List<String>> asked;
  if (asked->IsNull()) *asked = List<String>::Empty();
  return *asked;
}

void AudioCommonSystem::Note(const String& what) {
  constexpr int Kept = 500;
  if (Asked().Count() >= Kept) Asked().RemoveAt(0);
  Asked().Add(what);
}

}  // namespace velden
