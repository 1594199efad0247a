// Commands for effects that are sounding.
#include "sound/engine/audio_manager.h"
#include "sound/engine/voice_pool.h"

namespace velden {

// It fades over the release time of its program's first element.
bool AudioManager::ReleaseSe(SeVoice& voice) {
  if (voice.state == AUDIO_SE_STATE::STOPPING) return false;
  std::int32_t releaseTime = 0;
  if (const AudioProgram* program = voice.row->Program())
    releaseTime = program->ElementsFor(voice.row->keyNumber).front()->volumeReleaseTime;
  voice.fade.Start(voice.audioSource->volume, 0, releaseTime);
  voice.state = AUDIO_SE_STATE::STOPPING;
  LogVoice(voice, "KeyOff Start");
  return true;
}

void AudioManager::KeyOffSe(const AudioID& id) {
  CommandVoices(_seVoices, id, "該当する音がないのでKeyOffできません", ReleaseSe);
}

void AudioManager::StopSe(const AudioID& id) {
  CommandVoices(_seVoices, id, "該当する音がないので停止できません", [](SeVoice& voice) {
    LogVoice(voice, "Stop");
    StopVoice(voice);
    return true;
  });
}

void AudioManager::PauseSe(const AudioID& id) {
  CommandVoices(_seVoices, id, "該当する音がないので一時停止できません", PauseVoice<SeVoice>);
}

void AudioManager::ResumeSe(const AudioID& id) {
  CommandVoices(_seVoices, id, "該当する音がないので一時停止解除できません", ResumeVoice<SeVoice>);
}

void AudioManager::PauseAllSe() {
  SoundLog::Info("現在再生中のSEをすべてポーズ");
  for (SeVoice& voice : _seVoices) PauseVoice(voice);
}

void AudioManager::ResumeAllSe() {
  SoundLog::Info("現在ポーズ中のSEすべてのポーズを解除");
  for (SeVoice& voice : _seVoices) ResumeVoice(voice);
}

// Only here does BY add a linear amount.
void AudioManager::FadeSeVolume(const AudioID& id, std::int32_t time, float volume, VolumeMove mode, bool isLinear) {
  SeVoice* voice = FirstVoice(_seVoices, [&](auto& each) { return each.Answers(id); });
  if (!voice) return SoundLog::Info("該当する音がないのでボリューム変更をできません");
  if (mode == VolumeMove::TIMES && !isLinear)
    SoundLog::Warning("ボリュームの割合変化なのに値がfloat指定されていません");
  float current = voice->audioSource->volume;
  float target = mode == VolumeMove::BY ? current + VolumeTarget(0, volume, VolumeMove::TO, isLinear)
                                        : VolumeTarget(current, volume, mode, isLinear);
  voice->fade.Start(current, target, time);
  LogVoice(*voice, "MoveVol Strat");
}

void AudioManager::SetSeVolume(const AudioID& id, float volume, VolumeMove mode, bool isLinear) {
  SeVoice* voice = FirstVoice(_seVoices, [&](auto& each) { return each.Answers(id); });
  if (!voice) return SoundLog::Info("該当する音がないのでボリューム変更をできません");
  voice->audioSource->volume = VolumeTarget(voice->audioSource->volume, volume, mode, isLinear);
  LogVoice(*voice, "SetVol");
}

bool AudioManager::IsSeSounding(const Ref<AudioResource>& resource, std::int32_t soundNumber,
                                std::int32_t callerId) const {
  if (!resource) return false;
  if (!resource->audioRequestTableAsset) {
    SoundLog::Warning("audioResource.audioRequestTableAssetが取得できません。 : {0}", resource->path);
    return false;
  }
  Ref<SeRow> row = resource->audioRequestTableAsset->FindRow(soundNumber);
  if (!row) SoundLog::Warning("ReqNoの指定が間違っています。 : ReqNo {0}", soundNumber);
  return row && CountVoices(_seVoices, row->IdIn(*resource, callerId)) > 0;
}

void AudioManager::SetSeEndsWithScene(const AudioID& id, bool endsWithScene) {
  MarkForSceneChange(_seVoices, id, endsWithScene);
}

}  // namespace velden
