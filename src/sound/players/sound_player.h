// Plays effects and short voices by their numbers: from its one table, or from a model's tables by category.
//
//   co_await _player->LoadAndWait("Sound/se/tower/snd_tower_srqr");      or in a template: {"_loadAsset": "PATH"}
//   _player->Request(SoundNumbers::SndTower::SND_TOWER_CLASS_A);
#pragma once
#include "sound/data/model_sound_tables.h"
#include "sound/players/sound_player_base.h"
#include "storage/assets/life_span.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

// What a request can say in addition to its number.
struct SeOptions {
  std::int32_t callerId = -1;
  AudioPlace place;
  AUDIO_CATEGORY category = AUDIO_CATEGORY::NONE;
  EnumSkillAttributeChange attribute{1};  // NORMAL
  std::int32_t level = 0;
  float delay = 0;  // seconds, in place of the row's own
  bool fadesWithScene = false;
};

// `callerId` tells one caller's voices from another's; -1 means all. Times are milliseconds.
class SoundPlayer : public SoundPlayerBase {
 public:
  const Ref<AudioRequestTableAsset>& Table() const { return _loadAsset->Get(); }
  void SetTable(Ref<AudioRequestTableAsset> table) { _loadAsset = std::move(table); }
  const Ref<ModelSounds>& Sounds() const { return _srqrSetting->Get(); }
  void SetSounds(Ref<ModelSounds> setting) { _srqrSetting = std::move(setting); }
  void RegisterTables();  // registers the set's tables again, or the one table

  // If the table can't be loaded, the one before stays.
  void Load(const String& path, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES,
            Action<Ref<AudioRequestTableAsset>> finishCallback = {});
  Task LoadAndWait(String path, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);

  void Request(std::int32_t soundNumber, std::int32_t callerId = -1) {
    Request(soundNumber, SeOptions{.callerId = callerId});
  }
  void Request(std::int32_t soundNumber, AUDIO_CATEGORY category, Ptr<GameObject> owner, std::int32_t callerId = -1);
  void Request(std::int32_t soundNumber, const SeOptions& options);
  // From another table than its own.
  void Request(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place, AUDIO_CATEGORY category,
               const Ref<AudioResource>& audioResource);
  // Starts the sound, whatever command its row has.
  void KeyOn(std::int32_t soundNumber, std::int32_t callerId = -1, const AudioPlace& place = {});

  void KeyOff(std::int32_t soundNumber, std::int32_t callerId = -1);  // it fades out over its release time
  void Stop(std::int32_t soundNumber, std::int32_t callerId = -1);
  void Pause(std::int32_t soundNumber, std::int32_t callerId = -1);
  void Resume(std::int32_t soundNumber, std::int32_t callerId = -1);
  void FadeVolume(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume, VolumeMove mode,
                  bool isLinear);
  void SetVolume(std::int32_t soundNumber, std::int32_t callerId, float volume, VolumeMove mode, bool isLinear);
  void StopAll(Ptr<GameObject> owner);  // keys off the owner's voices from the category tables

  bool IsSounding(std::int32_t soundNumber, std::int32_t callerId = -1) const;
  bool IsSounding(std::int32_t soundNumber, AUDIO_CATEGORY category, std::int32_t callerId = -1) const;

  void Created() override { RegisterTables(); }

 private:
  static std::optional<AudioID> IdOfRequest(std::int32_t soundNumber, std::int32_t callerId,
                                            const Ref<AudioResource>& resource);
  const Ref<AudioResource>& ResourceOf(AUDIO_CATEGORY category) const;
  void UseTable(const Ref<AudioRequestTableAsset>& table, const String& path);

  Setting<SoundLink<AudioRequestTableAsset>> _loadAsset{this, "_loadAsset"};
  Setting<SoundLink<ModelSounds>> _srqrSetting{this, "_srqrSetting"};
  std::array<Ref<AudioResource>, AudioCategoryCount> _audioResourceArray;
};

// A loop that a shared player plays for one task. It ends with the task, even if that is cut off.
class SoundHold {
 public:
  SoundHold(Ptr<SoundPlayer> player, std::int32_t soundNumber) : _player(player), _soundNumber(soundNumber) {
    player->Request(soundNumber);
  }
  SoundHold(const SoundHold&) = delete;
  ~SoundHold() {
    if (_player) _player->KeyOff(_soundNumber);
  }

 private:
  Ptr<SoundPlayer> _player;
  std::int32_t _soundNumber;
};

}  // namespace velden
