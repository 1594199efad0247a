// Commands for effects that are sounding.
#include "sound/engine/audio_manager.h"
#include "sound/engine/voice_pool.h"

namespace velden {

// It fades over the release time of its program's first element.
bool AudioManager::ReleaseSe(PlayAudioSourceSe& voice) {
  if (voice.state == AUDIO_SE_STATE::STOPPING) return false;
  std::int32_t releaseTime = 0;
  if (const AudioBankPrg* program = voice.requestParams->Program())
    releaseTime = program->GetAudioBankElementList(voice.requestParams->keyNo).front()->AEGReleaseTime;
  voice.fade.Start(voice.audioSource->volume, 0, releaseTime);
  voice.state = AUDIO_SE_STATE::STOPPING;
  LogVoice(voice, "KeyOff Start");
  return true;
}

void AudioManager::KeyOffRequestSe(const AudioID& id) {
  CommandVoices(_playAudioSourceSeList, id, "該当する音がないのでKeyOffできません", ReleaseSe);
}

void AudioManager::StopRequestSe(const AudioID& id) {
  CommandVoices(_playAudioSourceSeList, id, "該当する音がないので停止できません", [](PlayAudioSourceSe& voice) {
    LogVoice(voice, "Stop");
    StopVoice(voice);
    return true;
  });
}

void AudioManager::PauseRequestSe(const AudioID& id) {
  CommandVoices(_playAudioSourceSeList, id, "該当する音がないので一時停止できません", PauseVoice<PlayAudioSourceSe>);
}

void AudioManager::ResumeRequestSe(const AudioID& id) {
  CommandVoices(_playAudioSourceSeList, id, "該当する音がないので一時停止解除できません",
                ResumeVoice<PlayAudioSourceSe>);
}

void AudioManager::AllSePause() {
  SoundLog::Info("現在再生中のSEをすべてポーズ");
  for (PlayAudioSourceSe& voice : _playAudioSourceSeList) PauseVoice(voice);
}

void AudioManager::AllSeResume() {
  SoundLog::Info("現在ポーズ中のSEすべてのポーズを解除");
  for (PlayAudioSourceSe& voice : _playAudioSourceSeList) ResumeVoice(voice);
}

// Here alone REL adds a linear amount.
void AudioManager::MoveVolRequestSe(const AudioID& id, std::int32_t time, float vol, MOVE_VOL_MODE mode,
                                    bool isLinear) {
  PlayAudioSourceSe* voice = FirstVoice(_playAudioSourceSeList, [&](auto& each) { return each.Answers(id); });
  if (!voice) return SoundLog::Info("該当する音がないのでボリューム変更をできません");
  if (mode == MOVE_VOL_MODE::RAT && !isLinear)
    SoundLog::Warning("ボリュームの割合変化なのに値がfloat指定されていません");
  float current = voice->audioSource->volume;
  float target = mode == MOVE_VOL_MODE::REL ? current + VolumeTarget(0, vol, MOVE_VOL_MODE::ABS, isLinear)
                                            : VolumeTarget(current, vol, mode, isLinear);
  voice->fade.Start(current, target, time);
  LogVoice(*voice, "MoveVol Strat");
}

void AudioManager::SetVolRequestSe(const AudioID& id, float vol, MOVE_VOL_MODE mode, bool isLinear) {
  PlayAudioSourceSe* voice = FirstVoice(_playAudioSourceSeList, [&](auto& each) { return each.Answers(id); });
  if (!voice) return SoundLog::Info("該当する音がないのでボリューム変更をできません");
  voice->audioSource->volume = VolumeTarget(voice->audioSource->volume, vol, mode, isLinear);
  LogVoice(*voice, "SetVol");
}

bool AudioManager::IsSeSounding(const Ref<AudioResource>& resource, std::int32_t reqNo, std::int32_t thisId) const {
  if (!resource) return false;
  if (!resource->audioRequestTableAsset) {
    SoundLog::Warning("audioResource.audioRequestTableAssetが取得できません。 : {0}", resource->path);
    return false;
  }
  Ref<SeRequestParams> row = resource->audioRequestTableAsset->GetRequestParams(reqNo);
  if (!row) SoundLog::Warning("ReqNoの指定が間違っています。 : ReqNo {0}", reqNo);
  return row && CountVoices(_playAudioSourceSeList, row->IdIn(*resource, thisId)) > 0;
}

void AudioManager::FadeSeWithScene(const AudioID& id, bool isFadeOut) {
  MarkForSceneChange(_playAudioSourceSeList, id, isFadeOut);
}

}  // namespace velden
