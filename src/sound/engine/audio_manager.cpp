#include "sound/engine/audio_manager.h"

#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_system.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/engine/audio_filter.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/engine/audio_scene_bgm_manager.h"
#include "sound/engine/voice_pool.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(AudioManager)

void AudioManager::Created() {
  _audioMixerManager = gameObject().GetOrAdd<AudioMixerManager>();
  _audioMixerManager->Load();
  _audioSceneBgmManager = gameObject().GetOrAdd<AudioSceneBgmManager>();
  GameObject* effects = gameObject().NewChild("AudioSourceSeList");
  for (SeVoice& voice : _seVoices) {
    GameObject* object = effects->NewChild("AudioSourceSe");
    voice.audioSource = object->Add<AudioSource>();
    voice.filter = object->Add<AudioFilter>();
  }
  GameObject* streams = gameObject().NewChild("AudioSourceStreamList");
  for (StreamVoice& voice : _streamVoices)
    voice.audioSource = streams->NewChild("AudioSourceStream")->Add<AudioSource>();
  World::Current().onSceneLeft.Add(Guard(this, [this](const Scene&, const Scene&) { EndSoundsOfScene(); }));
  AudioSystem::OnDeviceChanged().Add(Guard(this, [this](bool) { ReapplyVolumes(); }));
}

void AudioManager::Update() {
  FadeOrphans();
  StepFades();
  StepEnvelopes();
  MoveAndEndVoices();
  ApplyEnvelopes();
  StepBlocks();
}

void AudioManager::FadeOrphans() {
  for (SeVoice& voice : _seVoices)
    if (IsOrphan(voice)) FadeOrphan(voice);
  for (StreamVoice& voice : _streamVoices)
    if (IsOrphan(voice) && !voice.isBgm) FadeOrphan(voice);
}

void AudioManager::StepFades() {
  float step = std::min(World::Current().unscaledDeltaTime, 0.05f);  // so that a long frame doesn't skip a fade
  for (SeVoice& voice : _seVoices) {
    if (!voice.isInUse || !voice.fade.isRunning || voice.state == AUDIO_SE_STATE::PAUSE) continue;
    voice.audioSource->volume = voice.volumeBeforeEnvelope = voice.fade.Step(step);
    if (!voice.fade.isRunning && voice.state == AUDIO_SE_STATE::STOPPING) StopVoice(voice);
  }
  for (StreamVoice& voice : _streamVoices) {
    if (!voice.isInUse || !voice.fade.isRunning || voice.state == AUDIO_STREAM_STATE::PAUSE) continue;
    voice.audioSource->volume = voice.fade.Step(step);
    if (!voice.fade.isRunning && voice.state == AUDIO_STREAM_STATE::STOPPING) StopVoice(voice);
  }
}

void AudioManager::StepEnvelopes() {
  for (SeVoice& voice : _seVoices) {
    if (!voice.isInUse || voice.state == AUDIO_SE_STATE::PAUSE) continue;
    if (voice.hasPitchEnvelope) voice.pitchEnvelope.Update();
    if (!voice.hasVolumeEnvelope) continue;
    voice.volumeEnvelope.Update();
    if (!voice.volumeEnvelope.hasEnded) continue;
    SoundLog::Info("VolumeEnvelope End");
    LogVoice(voice, "Stop");
    StopVoice(voice);
  }
}

void AudioManager::MoveAndEndVoices() {
  for (SeVoice& voice : _seVoices) {
    if (!voice.isInUse) continue;
    const AudioPlace& place = voice.place;
    if (GameObject* root = place.follows && place.owner ? place.owner->Find("null") : nullptr)
      voice.audioSource->transform().SetWorldPosition(root->transform.ToWorld(place.offset));
    if (voice.audioSource->HasEnded()) StopVoice(voice);
  }
  for (StreamVoice& voice : _streamVoices)
    if (voice.isInUse && voice.audioSource->HasEnded()) StopVoice(voice);
}

void AudioManager::ApplyEnvelopes() {
  for (SeVoice& voice : _seVoices) {
    if (!voice.isInUse) continue;
    if (voice.hasVolumeEnvelope) voice.audioSource->volume = voice.volumeBeforeEnvelope * voice.volumeEnvelope.envelope;
    if (voice.hasPitchEnvelope)
      voice.audioSource->pitch = Audio::FromCents(voice.pitchBeforeEnvelope + voice.pitchEnvelope.envelope);
  }
}

void AudioManager::StepBlocks() {
  for (auto* blocks : {&_seBlocks, &_streamBlocks}) {
    for (RepeatBlock& block : *blocks) block.timer -= World::Current().unscaledDeltaTime;
    std::erase_if(*blocks, [](const RepeatBlock& block) { return block.timer < 0; });
  }
  _startedThisFrame.clear();
}

bool AudioManager::IsBlocked(const std::vector<RepeatBlock>& blocks, const AudioID& id) {
  return std::ranges::any_of(blocks, [&](auto& block) { return MatchesId(id, block.audioId); });
}

void AudioManager::BlockRepeats(std::vector<RepeatBlock>& blocks, const AudioID& id, const AudioRequestRow& row,
                                std::int32_t delay) {
  if (row.repeatBlockTime > 0) blocks.push_back({id, row.repeatBlockTime / 1000.f + delay / 1000.f});
}

void AudioManager::StartVoice(AudioSource& source, const AudioRequestRow& row, const String& tableName,
                              const AudioPlace& place, AUDIO_CATEGORY category, std::int32_t delay) {
  source.loop = row.loops != 0;
  source.output = _audioMixerManager->GetAudioMixerGroup(row.output, place.owner, category);
  if (!source.output)
    SoundLog::Error("AudioMixerへの出力先が設定されていません。\nName  : {0}\nReqNo : {1}\nfree01: {2}", tableName,
                    row.soundNumber, row.output);
  // A model outside a battle has no groups of its own, but must still obey the player's volumes.
  if (!source.output) source.output = _audioMixerManager->GetAudioMixerGroup(row.output, nullptr, category);
  source.Play(delay / 1000.0);
}

void AudioManager::EndSoundsOfScene() {
  auto end = [](auto& pool, auto release) {
    for (auto& voice : pool) {
      using State = decltype(voice.state);
      if (!voice.isInUse || voice.state == State::STOPPING) continue;
      if (voice.state == State::PAUSE)
        StopVoice(voice);  // nobody would resume it
      else if (voice.endsWithScene)
        release(voice);
    }
  };
  end(_streamVoices, StopStream);
  end(_seVoices, ReleaseSe);
}

void AudioManager::StopAll() {
  for (auto& voice : _seVoices) StopVoice(voice);
  for (auto& voice : _streamVoices) StopVoice(voice);
}

bool AudioManager::IsStillPlaying(const AudioSource* source) { return source && !source->HasEnded(); }

void AudioManager::SetVolume(std::int32_t type, float volume) {
  _audioMixerManager->SetVolume(type, _muteFlags.at(type) ? MinDecibel : volume);
}

float AudioManager::GetVolume(std::int32_t type) const { return _audioMixerManager->GetVolume(type); }

void AudioManager::SetMuted(std::int32_t type, bool isMute) {
  _muteFlags.at(type) = isMute;
  if (isMute) SetVolume(type, MinDecibel);
}

void AudioManager::ReapplyVolumes() {
  for (std::int32_t type = 0; type < AudioMixerManager::VOLUME_TYPE_NUM; ++type)
    SetVolume(type, _audioMixerManager->LastSetVolume(type));
}

Ref<AudioResource> AudioManager::RegisterSounds(const Ref<AudioRequestTableAsset>& asset, const String& path,
                                                const Ref<Life>& player) {
  if (asset) asset->Preload();
  return New<AudioResource>(
      AudioResource{.resourceId = _nextResourceId++, .path = path, .audioRequestTableAsset = asset, .player = player});
}

Ref<AudioResource> AudioManager::RegisterStreams(const Ref<AudioStreamRequestTableAsset>& asset, const String& path,
                                                 const Ref<Life>& player) {
  return New<AudioResource>(AudioResource{
      .resourceId = _nextResourceId++, .path = path, .audioStreamRequestTableAsset = asset, .player = player});
}

Task AudioManager::LoadBank(String path, Action<Ref<AudioBankAsset>> action) {
  String name = Audio::ConvertPathToAssetName(path + "_sbkr", ".json");
  auto bank = co_await ResourceLoading::Load<AudioBankAsset>(name);
  if (bank)
    ++_nextResourceId;
  else
    SoundLog::Info("指定されたパスに該当するリソースが存在しません : {0}", name);
  action(bank);
}

AudioLogEntry& AudioManager::AddLogEntry(const String& tableName, std::int32_t soundNumber, const String& command,
                                         const AudioRequestRow& row, const AudioID& id) {
  if (_logEntries.size() >= LogEntriesKept) _logEntries.pop_front();
  _logEntries.push_back({.name = tableName,
                         .soundNumber = soundNumber,
                         .command = command,
                         .volume = row.volume,
                         .pitch = row.pitch,
                         .audioID = id,
                         .priority = row.priority,
                         .pan = row.pan});
  return _logEntries.back();
}

}  // namespace velden
