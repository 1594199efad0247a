// Finds the sound engine and the players that screens share; converts levels, pitches and paths.
#pragma once
#include "engine/objects/log.h"
#include "engine/objects/task.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "sound/data/audio_types.h"

namespace velden {

class AudioManager;
class AudioMixerManager;
class SoundPlayer;
class StreamPlayer;
struct SceneMusic;

struct Audio {
  static constexpr float DecibelsToSilence = 96;  // at -96 and below there is silence
  static constexpr std::int32_t TowerMusicNumber = 99;
  static constexpr auto AnyModelState = "いつでも再生";
  static constexpr const char* SkillAttributeFolders[] = {"none",   "normal", "fire",   "water", "thunder", "ice",
                                                          "dragon", "buff",   "debuff", "heal",  "no_attr"};

  // The launch makes these; a screen that is run by itself gets them on first use.
  static Ptr<AudioManager> GetAudioManager();
  static Ptr<AudioMixerManager> GetAudioMixerManager();
  static Ptr<SoundPlayer> SystemSoundPlayer();  // a collaboration's own, while there is one
  static Ptr<StreamPlayer> MainMusicPlayer();

  // The menu music's player: null until the loading screen has made it.
  static Ptr<StreamPlayer> MenuMusicPlayer();
  static bool HasMenuMusicPlayer();
  static void DestroyMenuMusicPlayer();
  static void DestroyPlayersForTitle();  // with everything else that the title doesn't keep

  // Scenes that would play `replacedNumber` play `musicNumber` instead.
  static void ReplaceSceneMusic(std::int32_t musicNumber, std::int32_t snapshotId, std::int32_t replacedNumber,
                                const Func<bool, const SceneMusic&>& isMeant = {});
  static void RestoreSceneMusic();

  // The players of a collaboration's quest, and the tower's.
  static Task LoadCollaboSystemPlayer();
  static void DestroyCollaboSystemPlayer();
  static Task LoadCollaboSoundPlayer(std::uint64_t lifeSpan);
  static Ptr<SoundPlayer> CollaboSoundPlayer();  // null: there is none
  static void DestroyCollaboSoundPlayer();
  static Task LoadTowerSoundPlayer();
  static Ptr<SoundPlayer> TowerSoundPlayer();  // before it is created: a silent one, and an error in the log
  static void DestroyTowerSoundPlayer();

  static float ToDecibels(float v);
  static float FromDecibels(float v);
  static float ToCents(float v);
  static float FromCents(float v);           // linear on either side: 1200 is 2, -1200 is 0.5, -2400 is 0
  static float FromPan(std::int32_t v);      // 0 left, 127 right
  static float FromBankPan(std::int32_t v);  // -64 left, 64 right

  // Where a collaboration ("clb001") keeps its own version of this asset.
  static String CollaboPath(const String& basePath, const String& collabo);
  static String QuestSoundPath(const String& basePath);
  static String ConvertPathToAssetName(const String& path, const String& ending);

  // For screens' tests, the latest requests: "SeSystemRequest 6", "BgmMainRequest fade 0".
  static const List<String>& RequestedSounds();
  static void NoteRequest(const String& what);
};

// For developers: all go to the log as debug lines, Info only with VELDEN_SOUND_LOG=1.
struct SoundLog {
  static bool writesInfo;
  template <class... A>
  static void Info(const char* format, const A&... arguments) {
    if (writesInfo) Log::Debug("sound: " + Format(format, arguments...));
  }
  template <class... A>
  static void Warning(const char* format, const A&... arguments) {
    Log::Debug("sound warning: " + Format(format, arguments...));
  }
  template <class... A>
  static void Error(const char* format, const A&... arguments) {
    Log::Debug("sound error: " + Format(format, arguments...));
  }
};

}  // namespace velden
