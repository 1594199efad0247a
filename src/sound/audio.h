// The way to every sound. Nothing sounds yet: what was asked for is noted down.
//
//   AudioCommonSystem::GetSeSystemRequest()->Request(AudioRequestDef::SndSystem::SND_SYSTEM_KETTEI);
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"
#include "sound/audio_request_def.h"

namespace velden {

// Plays effects by their numbers in a table.
class AudioRequest : public Component {
 public:
  void Request(std::int32_t reqNo, std::int32_t thisId = -1);
  bool CheckRequest(std::int32_t reqNo, std::int32_t thisId = -1) const;  // it still sounds
};

// Plays music, voices and jingles. Number 0 of a music table fades out whatever it plays.
class AudioStreamRequest : public Component {
 public:
  void Request(std::int32_t reqNo, std::int32_t thisId = -1, bool isSceneChangedFadeOut = false);
  void BgmRequest(std::int32_t reqNo, std::int32_t thisId = -1, bool isSceneChangedFadeOut = false);
  void StopRequest(std::int32_t reqNo, std::int32_t thisId = -1);
  void FadeOutRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time);  // milliseconds
  void AllAudioStop();
  bool CheckRequest(std::int32_t reqNo, std::int32_t thisId) const;  // it still sounds
  std::int32_t ClipCount() const { return 0; }                       // in its table

 private:
  void Note(const char* what, std::int32_t reqNo) const;
  double _silentFrom = 0;
};

class AudioManager : public Component {
 public:
  std::int32_t OldBgmReqNo = -1;  // of the menu music

  // At each change of scene: its music and its mix.
  bool IsBgmChange(const String& beforeSceneName, const String& afterSceneName) const;
  void BgmCommonRequest(const String& beforeSceneName, const String& afterSceneName);
  void ChangeSnapshot(const String& beforeSceneName, const String& afterSceneName);

  // The menu music changes with the season.
  bool CheckSeasonalBgmChanged() const;
  void ChangeMenuBgmSeasonalTable(Action<> tableChangedCallback);
  void StopOldBgm();

  void SetVolume(std::int32_t type, float volume);  // 0: music; decibels
  float GetVolume(std::int32_t type) const { return _volumes[type]; }
  void SetMuteSetting(std::int32_t type, bool isMute);  // the volume is set again after a mute
  void AudioSceneBgmManagerInit();                      // what each scene plays, once its table is there

  // What the sound tables will tell.
  bool isSeasonOver = false, changesMusic = false;

 private:
  float _volumes[4] = {};
  bool _muteSetting[4] = {};
};

VELDEN_ENUM(AudioMixerManager_SNAPSHOT_TYPE, TYPE_COM_BASE = 0, TYPE_LB_OTHERWINDOW_VO_DUCK = 13)

class AudioMixerManager : public Component {
 public:
  using SNAPSHOT_TYPE = AudioMixerManager_SNAPSHOT_TYPE;
  void ChangeSnapShot(SNAPSHOT_TYPE type, float seconds);
};

struct AudioCommonSystem {
  static Ptr<AudioManager> GetAudioManager();
  static Ptr<AudioMixerManager> GetAudioMixerManager();
  static Ptr<AudioRequest> GetSeSystemRequest();
  static Ptr<AudioRequest> GetCollaboSoftCallRequest();  // null while no other world is a guest
  static Ptr<AudioStreamRequest> GetBgmMainRequest();
  static Ptr<AudioStreamRequest> GetBgmCommonRequest();
  static void DestroyBgmCommonRequest();  // the menu music ends

  static constexpr float DECIBEL_MAX_VAL = 96;  // below it is silence
  static float CalcFloat2Decibel(float v);
  static float CalcDecibel2Float(float v);

  // "SeSystemRequest 6", "BgmMainRequest fade 0", in order.
  static const List<String>& Asked();
  static void Note(const String& what);
};

}  // namespace velden
