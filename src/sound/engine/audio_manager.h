// The sound engine: plays the rows of request tables on fixed pools of voices, within their priorities and limits.
#pragma once
#include <array>
#include <deque>

#include "engine/objects/component.h"
#include "engine/objects/random.h"
#include "sound/engine/audio_voices.h"

namespace velden {

class AudioMixerManager;
class AudioSceneBgmManager;

// What can't be played is dropped, with a line for developers. Times are milliseconds; volumes are decibels, or linear
// where `isLinear` says so.
class AudioManager : public Component {
 public:
  static constexpr int SeVoiceCount = 28, StreamVoiceCount = 8, LogEntriesKept = 30;
  static constexpr float DefaultDecibel = 0, MinDecibel = -80;
  static constexpr auto UsualMenuMusicTable = "Sound/bgm/common/snd_bgm_com_stqr",
                        MenuMusicPlayerName = "BgmCommonRequest";

  FOOTSTEPS_TYPE FootstepsType = FOOTSTEPS_TYPE::FS_01_STONE;  // the stage's ground

  // Each registration has its own id. Once its player is gone its voices fade, except music, which belongs to the
  // scene, and rows with the lifetime TO_ITS_END.
  Ref<AudioResource> RegisterSounds(const Ref<AudioRequestTableAsset>& asset, const String& path,
                                    const Ref<Life>& player = {});
  Ref<AudioResource> RegisterStreams(const Ref<AudioStreamRequestTableAsset>& asset, const String& path,
                                     const Ref<Life>& player = {});
  Task LoadBank(String path, Action<Ref<AudioBankAsset>> action);

  // Effects: key_on.cpp, se_commands.cpp. A request runs the command of its row; a key on starts the row's voices, and
  // a key off releases them.
  void RequestSe(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                 const AudioPlace& place = {}, AUDIO_CATEGORY category = AUDIO_CATEGORY::NONE,
                 const SeChange& change = {});
  void KeyOnSe(const Ref<AudioResource>& resource, const AudioID& id, const Ref<SeRow>& row, std::int32_t soundNumber,
               const AudioPlace& place, AUDIO_CATEGORY category, const SeChange& change = {});
  void PlayElement(const Ref<AudioBankAsset>& bank, const AudioBankBus& bus, const AudioBankElement& element);
  void KeyOffSe(const AudioID& id);
  void StopSe(const AudioID& id);
  void PauseSe(const AudioID& id);
  void ResumeSe(const AudioID& id);
  void FadeSeVolume(const AudioID& id, std::int32_t time, float volume, VolumeMove mode, bool isLinear);
  void SetSeVolume(const AudioID& id, float volume, VolumeMove mode, bool isLinear);
  bool IsSeSounding(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId) const;
  void SetSeEndsWithScene(const AudioID& id, bool endsWithScene);
  void PauseAllSe();
  void ResumeAllSe();

  // Streams: streams.cpp. With `isBgm` they are the music: a number that is already playing just goes on.
  void RequestStream(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                     const AudioPlace& place = {}, bool isBgm = false);
  void PlayStream(const Ref<AudioResource>& resource, const AudioID& id, const Ref<StreamRow>& row,
                  const AudioPlace& place, bool isBgm = false);
  void StopStreams(const AudioID& id);
  void PauseStreams(const AudioID& id);
  void ResumeStream(const AudioID& id);  // one voice with each call
  void PauseAllStreams();
  void ResumeAllStreams();
  void FadeInStream(const AudioID& id, std::int32_t time, float volume, bool isLinear);
  void FadeOutStream(const AudioID& id, std::int32_t time);
  void FadeStreamVolume(const AudioID& id, std::int32_t time, float volume, bool isLinear, VolumeMove mode);
  void PrepareStreams(const AudioID& id);  // it only logs that it loads nothing yet
  bool IsStreamSounding(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId) const;
  bool IsMusicPlaying() const;
  const StreamVoice* FindStream(std::int32_t soundNumber, const AudioID& id) const;
  bool HasStream(std::int32_t soundNumber, const AudioID& id) const { return FindStream(soundNumber, id); }
  bool IsStreamStopping(std::int32_t soundNumber, const AudioID& id) const;
  void SetStreamEndsWithScene(const AudioID& id, bool endsWithScene);

  // The music and the mix of each scene, and the menu music of each season: scene_music.cpp.
  std::int32_t LastMusicNumber = -1;  // of the music that was started last, in whichever table
  void LoadSceneMusic();
  Task LoadSceneMusicAndWait();
  bool ChangesMusic(const String& beforeSceneName, const String& afterSceneName) const;
  void PlaySceneMusic(const String& beforeSceneName, const String& afterSceneName);
  void ChangeSnapshot(const String& beforeSceneName, const String& afterSceneName);
  float MixTransitionTime(const String& beforeSceneName, const String& afterSceneName) const;
  Task PrepareMenuMusic();
  static String MenuMusicNow();
  bool IsMenuMusicOutdated() const;
  StartedTask RenewMenuMusic();
  StartedTask ChangeMenuMusic(const String& newBgmName);
  void StopSceneMusic();

  // The player's volumes, by AudioMixerManager::VOLUME_TYPE. After unmuting, set the volume again.
  void SetVolume(std::int32_t type, float volume);
  float GetVolume(std::int32_t type) const;
  void SetMuted(std::int32_t type, bool isMute);
  const std::array<bool, 4>& MuteFlags() const { return _muteFlags; }

  void StopAll();
  static bool IsStillPlaying(const AudioSource* source);
  AudioMixerManager& MixerManager() const { return *_audioMixerManager; }
  AudioSceneBgmManager& SceneBgmManager() const { return *_audioSceneBgmManager; }
  const auto& SeVoices() const { return _seVoices; }
  const auto& StreamVoices() const { return _streamVoices; }
  const std::deque<AudioLogEntry>& LogEntries() const { return _logEntries; }

  void Created() override;
  void Update() override;

 private:
  struct RepeatBlock {
    AudioID audioId;
    float timer;  // seconds left
  };
  struct StartedSound {
    AudioID audioId;
    std::int32_t programNumber, keyNumber;
  };
  struct LastChoice {
    std::int32_t resourceId;
    RequestedKey requestedKey;
    std::int32_t index;
  };
  struct KeyOnOrder;

  void StepFades();
  void StepEnvelopes();
  void MoveAndEndVoices();
  void FadeOrphans();
  void ApplyEnvelopes();
  void StepBlocks();
  void EndSoundsOfScene();
  void ReapplyVolumes();

  void RunSeRow(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                const AudioPlace& place, AUDIO_CATEGORY category, const SeChange& change);
  std::size_t ChooseSmartRandom(std::int32_t resourceId, const RequestedKey& requestedKey, std::size_t count);
  void KeyOn(const KeyOnOrder& order, const AudioBankElement& element);
  bool MakeRoomForSe(const AudioID& id, const SeRow& row);
  void ShapeVoice(SeVoice& voice, const KeyOnOrder& order, const AudioBankElement& element, float delay);
  bool HasStartedThisFrame(const AudioID& id, const RequestedKey& requestedKey) const;
  static bool ReleaseSe(SeVoice& voice);

  void RunStreamRow(const Ref<AudioResource>& resource, const AudioID& id, const Ref<StreamRow>& row,
                    const AudioPlace& place, bool isBgm);
  static bool StopStream(StreamVoice& voice);
  const StreamVoice* FindMusic(const AudioID& id, const StreamRow& row) const;
  std::int32_t SceneMusicOf(const String& beforeSceneName, const String& afterSceneName) const;
  StreamVoice* FindLastingStream(const AudioID& id);
  Task LoadMenuMusic(String name);

  static bool IsBlocked(const std::vector<RepeatBlock>& blocks, const AudioID& id);
  static void BlockRepeats(std::vector<RepeatBlock>& blocks, const AudioID& id, const AudioRequestRow& row,
                           std::int32_t delay);
  void StartVoice(AudioSource& source, const AudioRequestRow& row, const String& tableName, const AudioPlace& place,
                  AUDIO_CATEGORY category, std::int32_t delay);
  AudioLogEntry& AddLogEntry(const String& tableName, std::int32_t soundNumber, const String& command,
                             const AudioRequestRow& row, const AudioID& id);

  AudioMixerManager* _audioMixerManager = nullptr;
  AudioSceneBgmManager* _audioSceneBgmManager = nullptr;
  std::array<SeVoice, SeVoiceCount> _seVoices;
  std::array<StreamVoice, StreamVoiceCount> _streamVoices;
  std::vector<RepeatBlock> _seBlocks, _streamBlocks;
  std::vector<StartedSound> _startedThisFrame;
  std::vector<LastChoice> _lastChoices;
  std::deque<AudioLogEntry> _logEntries;
  std::array<bool, 4> _muteFlags{};
  std::int32_t _nextResourceId = 0;
  std::uint64_t _startCount = 0;
  int _streamLinkDepth = 0;
  Random _random;  // its own, so that sounds don't change the game's chances
  String _menuMusicTable = "";
};

}  // namespace velden
