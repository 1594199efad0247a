// Plays music, jingles and long voices by their numbers in one table. Number 0 of a music table stands for whatever
// music is playing. Each row says what a request does: most play a sound, some stop or pause one.
#pragma once
#include "sound/players/sound_player_base.h"
#include "storage/assets/life_span.h"

namespace velden {

// `callerId` tells one caller's voices from another's; -1 means all. Times are milliseconds; volumes are decibels, or
// linear where `isLinear` says so.
class StreamPlayer : public SoundPlayerBase {
 public:
  const Ref<AudioStreamRequestTableAsset>& Table() const { return _loadAsset->Get(); }
  void SetTable(Ref<AudioStreamRequestTableAsset> table) { _loadAsset = std::move(table); }
  std::int32_t RowCount() const;
  void RegisterTables();  // registers its table again

  // If the table can't be loaded, the one before stays.
  void Load(const String& path, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);
  Task LoadAndWait(String path, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);

  // Does what the number's row says.
  void Request(std::int32_t soundNumber, std::int32_t callerId = -1, bool fadesWithScene = false);
  void Request(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place, bool fadesWithScene);
  // Plays it as the music: a number that is already playing just goes on, and the sound engine remembers it.
  void PlayMusic(std::int32_t soundNumber, std::int32_t callerId = -1, bool fadesWithScene = false);
  // Plays it, whatever its row says.
  void Play(std::int32_t soundNumber, std::int32_t callerId = -1, const AudioPlace& place = {});

  void Stop(std::int32_t soundNumber, std::int32_t callerId = -1);
  void Pause(std::int32_t soundNumber, std::int32_t callerId = -1);
  void Resume(std::int32_t soundNumber, std::int32_t callerId = -1);
  void Prepare(std::int32_t soundNumber, std::int32_t callerId = -1);  // loads nothing yet
  void FadeIn(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume, bool isLinear);
  void FadeOut(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time);
  void FadeVolumeTo(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume, bool isLinear);
  void FadeVolumeBy(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume, bool isLinear);
  void ScaleVolume(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume, bool isLinear);
  void StopAll();  // all that it has started

  bool IsSounding(std::int32_t soundNumber, std::int32_t callerId = -1) const;

  void Created() override { RegisterTables(); }

 private:
  void Send(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place, bool fadesWithScene, bool isBgm);
  std::optional<AudioID> IdOfRequest(std::int32_t soundNumber, std::int32_t callerId) const;
  void UseTable(const Ref<AudioStreamRequestTableAsset>& table, const String& path);

  Setting<SoundLink<AudioStreamRequestTableAsset>> _loadAsset{this, "_loadAsset"};
};

}  // namespace velden
