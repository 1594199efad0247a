#include "sound/engine/audio_mixer_manager.h"

#include "engine/assets/shipped.h"
#include "engine/audio/audio_mixer.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"

namespace velden {
namespace {

constexpr std::array SnapshotNames{"com_Base",
                                   "bt_Base",
                                   "bt_Scene",
                                   "bt_Result_UNIT1",
                                   "bt_Result_UNIT2",
                                   "bt_Result_UNIT3",
                                   "bt_Result_lose",
                                   "bt_Warning",
                                   "bt_Option",
                                   "bt_Tutorial",
                                   "gc_Base",
                                   "gc_Demo",
                                   "lb_Details",
                                   "lb_otherwindow_vo_duck",
                                   "bt_Result_02_UNIT1",
                                   "bt_Result_02_UNIT2",
                                   "bt_Result_02_UNIT3",
                                   "bt_Warning_02",
                                   "bt_Result_03_UNIT1",
                                   "bt_Result_03_UNIT2",
                                   "bt_Result_03_UNIT3",
                                   "bt_Result_03_UNIT7",
                                   "bt_Result_03_UNIT8",
                                   "bt_Result_03_UNIT9",
                                   "bt_Warning_03",
                                   "tr_Battleset",
                                   "tr_RaidbattleResult",
                                   "lookdev_ALL0db"};
constexpr std::array VolumeNames{"Volume_BGM", "Volume_SE", "Volume_System", "Volume_Voice"};
constexpr std::array EnemyVolumeNames{"Volume_Enemy1", "Volume_Enemy2", "Volume_Enemy3"};

void LogNotExposed(const char* name) { Log::Error(Format("{0} is not found in exposed parameters", name)); }
String SnapshotName(const AudioMixerSnapshot* snapshot) { return snapshot ? snapshot->name : ""; }

bool IsMonsterCategory(AUDIO_CATEGORY category) {
  using enum AUDIO_CATEGORY;
  return category == MONSTER || category == MONSTER_EFFECT_CHANGE || category == MONSTER_EFFECT_CHANGE_EX ||
         category == MONSTER_EFFECT_CHANGE_COMMON_EX;
}

}  // namespace

VELDEN_COMPONENT(AudioMixerManager)
VELDEN_COMPONENT(AudioBattleUnitMixerGroup)

void AudioMixerManager::Load() {
  _audioMixer = Shipped::Load<AudioMixer>("Sound/AudioMixer/AudioMixer");
  if (_audioMixer) _groups = _audioMixer->GroupsWithin("Master");
  _currentSnapshot = _sceneSnapshot = GetSnapshot(0);
}

const AudioMixerSnapshot* AudioMixerManager::GetSnapshot(std::int32_t index) const {
  if (!_audioMixer || static_cast<std::size_t>(index) >= SnapshotNames.size()) return nullptr;
  return _audioMixer->FindSnapshot(SnapshotNames[index]);
}

void AudioMixerManager::SetSceneSnapshot(SNAPSHOT_TYPE type, float time) {
  Audio::NoteRequest(Format("snapshot {0}", NameOf(type)));
  const AudioMixerSnapshot* target = GetSnapshot(static_cast<std::int32_t>(type));
  if (!target) return SoundLog::Error("スナップショットの取得失敗\nSNAPSHOT_TYPE : {0}", NameOf(type));
  _sceneSnapshot = target;
  if (_holds.empty()) MoveTo(target, time);
}

void AudioMixerManager::MoveTo(const AudioMixerSnapshot* target, float time) {
  if (!target || target == _currentSnapshot) return;
  SoundLog::Info("スナップショットの切り替え\n{0} → {1}\n{2}秒で切り替えます", SnapshotName(_currentSnapshot),
                 target->name, time);
  _audioMixer->TransitionTo(*target, time);
  _currentSnapshot = target;
}

MixHold::MixHold(AudioMixerManager::SNAPSHOT_TYPE type, float time)
    : _mixer(Audio::GetAudioMixerManager()),
      _snapshot(_mixer->GetSnapshot(static_cast<std::int32_t>(type))),
      _time(time) {
  Audio::NoteRequest(Format("snapshot {0}", NameOf(type)));
  _mixer->_holds.push_back(this);
  _mixer->MoveTo(_snapshot, time);
}

MixHold::~MixHold() {
  if (!_mixer) return;
  auto& holds = _mixer->_holds;
  std::erase(holds, this);
  _mixer->MoveTo(holds.empty() ? _mixer->_sceneSnapshot : holds.back()->_snapshot, _time);
}

void AudioMixerManager::SetVolume(std::int32_t type, float volume) {
  if (!_audioMixer) return;
  if (!_audioMixer->SetVolume(VolumeNames.at(type), volume)) LogNotExposed(VolumeNames[type]);
  _lastSetVolumes[type] = volume;
}

float AudioMixerManager::GetVolume(std::int32_t type) const {
  return _audioMixer ? _audioMixer->VolumeOf(VolumeNames.at(type)).value_or(0) : 0;
}

void AudioMixerManager::SetEnemyVolume(ENEMY_VOLUME type, float volume) {
  if (_audioMixer && !_audioMixer->SetVolume(EnemyVolumeNames.at(type), volume)) LogNotExposed(EnemyVolumeNames[type]);
}

void AudioMixerManager::ClearEnemyVolume(ENEMY_VOLUME type) {
  if (_audioMixer && !_audioMixer->ReleaseVolume(EnemyVolumeNames.at(type))) LogNotExposed(EnemyVolumeNames[type]);
}

Ref<const AudioMixerGroup> AudioMixerManager::GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME group) const {
  auto index = static_cast<std::size_t>(group);
  if (index < _groups.size()) return _groups[index];
  SoundLog::Warning("_audioMixerGroupがNULLです\n");
  return nullptr;
}

Ref<const AudioMixerGroup> AudioMixerManager::GetAudioMixerGroup(std::int32_t id, Ptr<GameObject> owner,
                                                                 AUDIO_CATEGORY category) const {
  using enum AUDIO_MIXER_GROUP_NAME;
  constexpr std::int32_t Unit = 5, UnitVoice = 12;
  static constexpr std::pair<std::int32_t, AUDIO_MIXER_GROUP_NAME> Fixed[] = {
      {1, INGAME_BGM}, {2, JINGLE_SE}, {3, SYSTEM},     {4, SE_OTHER},     {6, JINGLE_ME},
      {10, STREAM},    {11, TALK},     {13, SE_OPTION}, {14, VOICE_OPTION}};
  for (auto [number, group] : Fixed)
    if (number == id) return GetAudioMixerGroup(group);
  if (id != Unit && id != UnitVoice) return nullptr;

  if (owner) {
    auto* groups = owner->Get<AudioBattleUnitMixerGroup>();
    if (!groups) {
      SoundLog::Warning("AudioBattleUnitMixerGroupがnullです。");
      return nullptr;
    }
    if (auto& own = id == Unit ? groups->SoundGroup : groups->VoiceGroup) return own;
  }
  if (id == UnitVoice) return GetAudioMixerGroup(VO_UNIT1);
  return GetAudioMixerGroup(IsMonsterCategory(category) ? PLAYER1_MONSTER : PLAYER1_RIDER);
}

EnemySilencing::EnemySilencing(AudioMixerManager::ENEMY_VOLUME volumeType, float fadeSeconds)
    : _volumeType(volumeType), _audioMixerManager(Audio::GetAudioMixerManager()), _fadeSeconds(fadeSeconds) {}

void EnemySilencing::Start() {
  _hasEnded = false;
  _currentTime = 0;
}

void EnemySilencing::Update() {
  if (_hasEnded) return;
  _currentTime += World::Current().unscaledDeltaTime;
  _hasEnded = _currentTime >= _fadeSeconds;
  float volume = AudioManager::MinDecibel;
  if (_fadeSeconds > 0) volume = Audio::ToDecibels(std::max(1 - _currentTime / _fadeSeconds, 0.f));
  _audioMixerManager->SetEnemyVolume(_volumeType, volume);
}

void EnemySilencing::End() {
  if (_audioMixerManager) _audioMixerManager->ClearEnemyVolume(_volumeType);
  _hasEnded = true;
  _currentTime = _fadeSeconds;
}

}  // namespace velden
