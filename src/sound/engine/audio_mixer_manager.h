// Owns the game's mixer: its snapshots, the player's volumes, and the group that each voice plays through.
#pragma once
#include <array>
#include <vector>

#include "engine/objects/component.h"
#include "sound/data/audio_types.h"

namespace velden {

class AudioMixer;
class AudioMixerGroup;
class MixHold;
struct AudioMixerSnapshot;

// In the order of the mixer's tree.
VELDEN_ENUM(AUDIO_MIXER_GROUP_NAME, MASTER, OPTION_BGM, BUS_BGM, INGAME_BGM, BUS_ME, JINGLE_ME, OPTION_SYSTEM,
            BUS_SYSTEM, JINGLE_SE, SYSTEM, OPTION_SE, SE_OPTION, BUS_SE, BTL_UNIT1, PLAYER1_RIDER, PLAYER1_MONSTER,
            BTL_UNIT2, PLAYER2_RIDER, PLAYER2_MONSTER, BTL_UNIT3, PLAYER3_RIDER, PLAYER3_MONSTER, BTL_UNIT4,
            ENEMY1_RIDER, ENEMY1_MONSTER, BTL_UNIT5, ENEMY2_RIDER, ENEMY2_MONSTER, BTL_UNIT6, ENEMY3_RIDER,
            ENEMY3_MONSTER, BTL_UNIT7, PLAYER4_RIDER, PLAYER4_MONSTER, BTL_UNIT8, PLAYER5_RIDER, PLAYER5_MONSTER,
            BTL_UNIT9, PLAYER6_RIDER, PLAYER6_MONSTER, BTL_UNIT10, ENEMY4_RIDER, ENEMY4_MONSTER, BTL_UNIT11,
            ENEMY5_RIDER, ENEMY5_MONSTER, BTL_UNIT12, ENEMY6_RIDER, ENEMY6_MONSTER, SE_OTHER, OPTION_VOICE,
            VOICE_OPTION, BUS_VOICE, VO_UNIT1, VO_UNIT2, VO_UNIT3, VO_UNIT4, VO_UNIT5, VO_UNIT6, VO_UNIT7, VO_UNIT8,
            VO_UNIT9, VO_UNIT10, VO_UNIT11, VO_UNIT12, STREAM, TALK)

// Volumes are decibels, times seconds. Without its mixer it does nothing.
class AudioMixerManager : public Component {
 public:
  VELDEN_ENUM_IN(SNAPSHOT_TYPE, COMMON_BASE, BATTLE_BASE, BATTLE_SCENE, BATTLE_RESULT_UNIT1, BATTLE_RESULT_UNIT2,
                 BATTLE_RESULT_UNIT3, BATTLE_RESULT_LOSE, BATTLE_WARNING, BATTLE_OPTION, BATTLE_TUTORIAL, GACHA_BASE,
                 GACHA_DEMO, LOBBY_DETAILS, LOBBY_COVERED, BATTLE_RESULT_02_UNIT1, BATTLE_RESULT_02_UNIT2,
                 BATTLE_RESULT_02_UNIT3, BATTLE_WARNING_02, BATTLE_RESULT_03_UNIT1, BATTLE_RESULT_03_UNIT2,
                 BATTLE_RESULT_03_UNIT3, BATTLE_RESULT_03_UNIT7, BATTLE_RESULT_03_UNIT8, BATTLE_RESULT_03_UNIT9,
                 BATTLE_WARNING_03, TOWER_BATTLE_SETUP, TOWER_RAID_RESULT, LOOKDEV_ALL_AT_0_DB, COUNT)
  enum VOLUME_TYPE : std::int32_t {
    VOLUME_TYPE_BGM,
    VOLUME_TYPE_SE,
    VOLUME_TYPE_SYSTEM,
    VOLUME_TYPE_VOICE,
    VOLUME_TYPE_NUM
  };
  enum ENEMY_VOLUME : std::int32_t { ENEMY_VOLUME_1, ENEMY_VOLUME_2, ENEMY_VOLUME_3, ENEMY_VOLUME_NUM };

  void Load();

  const AudioMixerSnapshot* GetSnapshot(std::int32_t index) const;                // null: there is none
  const AudioMixerSnapshot* CurrentSnapshot() const { return _currentSnapshot; }  // or the one that it is moving to
  void SetSceneSnapshot(SNAPSHOT_TYPE type, float time);                          // the scene's, until the next scene

  void SetVolume(std::int32_t type, float volume);
  float GetVolume(std::int32_t type) const;
  float LastSetVolume(std::int32_t type) const { return _lastSetVolumes.at(type); }
  void SetEnemyVolume(ENEMY_VOLUME type, float volume);
  void ClearEnemyVolume(ENEMY_VOLUME type);  // leaves it to the snapshots again

  // `id` is a row's `output`. Null: it has none.
  Ref<const AudioMixerGroup> GetAudioMixerGroup(std::int32_t id, Ptr<GameObject> owner, AUDIO_CATEGORY category) const;
  Ref<const AudioMixerGroup> GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME group) const;

 private:
  friend MixHold;
  void MoveTo(const AudioMixerSnapshot* target, float time);

  Ref<AudioMixer> _audioMixer;
  std::vector<Ref<const AudioMixerGroup>> _groups;
  const AudioMixerSnapshot *_currentSnapshot = nullptr, *_sceneSnapshot = nullptr;
  std::vector<const MixHold*> _holds;
  std::array<float, VOLUME_TYPE_NUM> _lastSetVolumes{};
};

// The mix of a window or a show, as long as this lives. Of several the latest counts; without any, the scene's own.
class MixHold {
 public:
  MixHold(AudioMixerManager::SNAPSHOT_TYPE type, float time);
  MixHold(const MixHold&) = delete;
  ~MixHold();

 private:
  Ptr<AudioMixerManager> _mixer;
  const AudioMixerSnapshot* _snapshot;
  float _time;
};

// On a model in a battle: the groups of its unit.
class AudioBattleUnitMixerGroup : public Component {
 public:
  Ref<const AudioMixerGroup> SoundGroup, VoiceGroup;
};

// Fades one enemy to silence, in real time, and keeps it silent until End.
class EnemySilencing {
 public:
  EnemySilencing(AudioMixerManager::ENEMY_VOLUME volumeType, float fadeSeconds);
  void Start();
  void Update();  // once a frame
  void End();
  bool HasEnded() const { return _hasEnded; }

 private:
  AudioMixerManager::ENEMY_VOLUME _volumeType;
  Ptr<AudioMixerManager> _audioMixerManager;
  float _fadeSeconds, _currentTime = 0;
  bool _hasEnded = true;
};

}  // namespace velden
