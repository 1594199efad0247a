#include "sound/audio_access.h"

#include <cmath>
#include <cstdlib>

#include "engine/objects/world.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_scene_bgm_manager.h"

namespace velden {

static constexpr float RadiansInDegree = 0.0174532924f;

float Audio::ToDecibels(float v) {
  return v == 0 ? -DecibelsToSilence : static_cast<float>(20 * std::log10(static_cast<double>(v)));
}
float Audio::FromDecibels(float v) {
  return v <= -DecibelsToSilence ? 0 : static_cast<float>(std::pow(10.0, static_cast<double>(v) / 20));
}
float Audio::ToCents(float v) { return (v - 1) * (v > 1 ? 1200 : 2400); }
float Audio::FromCents(float v) { return 1 + v / (v > 0 ? 1200 : 2400); }
float Audio::FromPan(std::int32_t v) { return -std::cos(v / 255.f * 360 * RadiansInDegree); }
float Audio::FromBankPan(std::int32_t v) { return std::sin(v / 64.f * 90 * RadiansInDegree); }

String Audio::CollaboPath(const String& basePath, const String& collabo) {
  if (collabo.IsNullOrEmpty() || !collabo.Contains("clb")) return basePath;
  std::string path = basePath.Replace("Sound", ("Sound_clb/" + collabo).view()).str();
  std::size_t ending = path.find("_srqr");
  if (ending == path.npos) ending = path.find("_stqr");
  if (ending != path.npos) path.insert(ending, "_" + collabo.str());
  return path;
}

String Audio::ConvertPathToAssetName(const String& path, const String& ending) {
  String name = path.Replace("\\", "/");
  for (const String& part : {String("Assets/"), String("Resources/"), String("BundlizeTarget/"), ending})
    if (!part.IsNullOrEmpty()) name = name.Replace(part.view(), "");
  return name;
}

void Audio::ReplaceSceneMusic(std::int32_t musicNumber, std::int32_t snapshotId, std::int32_t replacedNumber,
                              const Func<bool, const SceneMusic&>& isMeant) {
  AudioSceneBgmManager& scenes = GetAudioManager()->SceneBgmManager();
  if (!scenes.Asset()) return;
  SoundLog::Info("musicNumber : {0}\nsnapshotId : {1}\nsearchReqNo : {2}", musicNumber, snapshotId, replacedNumber);
  for (const SceneMusic& entry : scenes.Asset()->SceneBgmList) {
    if (entry.MusicNumber != replacedNumber || (isMeant && !isMeant(entry))) continue;
    scenes.SetMusicOf(entry.SceneName, musicNumber);
    scenes.SetSnapshotOf(entry.SceneName, snapshotId);
  }
  for (SceneChangeMusic entry : scenes.Asset()->ConditionalSceneBgmList) {
    if (entry.MusicNumber != replacedNumber) continue;
    entry.MusicNumber = musicNumber;
    entry.SnapshotId = snapshotId;
    scenes.SetMusicBetween(entry);
  }
}

void Audio::RestoreSceneMusic() { GetAudioManager()->SceneBgmManager().RestoreAll(); }

bool SoundLog::writesInfo = std::getenv("VELDEN_SOUND_LOG");

const List<String>& Audio::RequestedSounds() {
  static constinit Global<List<String>> asked;
  if (asked->IsNull()) *asked = List<String>::Empty();
  return *asked;
}

void Audio::NoteRequest(const String& what) {
  constexpr int Kept = 500;
  if (RequestedSounds().Count() >= Kept) RequestedSounds().RemoveAt(0);
  RequestedSounds().Add(what);
}

}  // namespace velden
