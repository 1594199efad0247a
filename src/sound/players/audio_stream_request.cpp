#include "sound/players/audio_stream_request.h"

#include "engine/objects/templates.h"
#include "sound/audio_common_system.h"
#include "sound/engine/audio_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(AudioStreamRequest)

void AudioStreamRequest::Init() {
  if (!LoadAsset()) return SoundLog::Info("{0} : LoadObjectが設定されていません", gameObject().name);
  _audioResource = GetAudioManager().RegisterStreams(LoadAsset(), "", life());
}

std::int32_t AudioStreamRequest::ClipCount() const {
  return LoadAsset() ? static_cast<std::int32_t>(LoadAsset()->RequestParamsList.size()) : 0;
}

void AudioStreamRequest::Take(const Ref<AudioStreamRequestTableAsset>& table, const String& path) {
  if (!table) return;
  SetLoadAsset(table);
  _audioResource = GetAudioManager().RegisterStreams(table, path, life());
}

void AudioStreamRequest::Load(const String& path, std::uint64_t flag) {
  auto take = [this, path](Ref<AudioStreamRequestTableAsset> table) { Take(table, path); };
  ResourceLoading::ResourceLoad<AudioStreamRequestTableAsset>(path, Guard(this, take), flag);
}

Task AudioStreamRequest::LoadCoroutine(String path, std::uint64_t flag) {
  SoundLog::Info("RegisterStreams のコルーチン開始");
  Take(co_await ResourceLoading::Load<AudioStreamRequestTableAsset>(path, flag), path);
  SoundLog::Info("RegisterStreams のコルーチン終了");
}

std::optional<AudioID> AudioStreamRequest::IdOfRequest(std::int32_t reqNo, std::int32_t thisId) const {
  if (!_audioResource) return std::nullopt;
  Ref<StreamRequestParams> row = _audioResource->audioStreamRequestTableAsset->GetRequestParams(reqNo);
  return row ? std::optional(row->IdIn(*_audioResource, thisId)) : std::nullopt;
}

void AudioStreamRequest::Request(std::int32_t reqNo, std::int32_t thisId, bool fadesWithScene) {
  Request(reqNo, thisId, AudioPlace{}, fadesWithScene);
}

void AudioStreamRequest::Request(std::int32_t reqNo, std::int32_t thisId, const AudioPlace& place,
                                 bool fadesWithScene) {
  Send(reqNo, thisId, place, fadesWithScene, /*isBgm=*/false);
}

void AudioStreamRequest::BgmRequest(std::int32_t reqNo, std::int32_t thisId, bool fadesWithScene) {
  Send(reqNo, thisId, {}, fadesWithScene, /*isBgm=*/true);
}

void AudioStreamRequest::Send(std::int32_t reqNo, std::int32_t thisId, const AudioPlace& place, bool fadesWithScene,
                              bool isBgm) {
  Note("", reqNo);
  GetAudioManager().RequestStream(_audioResource, reqNo, thisId, place, isBgm);
  if (!fadesWithScene) return;
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().FadeStreamWithScene(*id, true);
}

void AudioStreamRequest::PlayRequest(std::int32_t reqNo, std::int32_t thisId, const AudioPlace& place) {
  Note("", reqNo);
  auto id = IdOfRequest(reqNo, thisId);
  if (!id) return;
  Ref<StreamRequestParams> row = _audioResource->audioStreamRequestTableAsset->GetRequestParams(reqNo);
  GetAudioManager().PlayRequestStream(_audioResource, *id, row, place);
}

void AudioStreamRequest::StopRequest(std::int32_t reqNo, std::int32_t thisId) {
  Note("stop ", reqNo);
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().StopRequestStream(*id);
}

void AudioStreamRequest::PauseRequest(std::int32_t reqNo, std::int32_t thisId) {
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().PauseRequestStream(*id);
}

void AudioStreamRequest::ResumeRequest(std::int32_t reqNo, std::int32_t thisId) {
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().ResumeRequestStream(*id);
}

void AudioStreamRequest::PrepareRequest(std::int32_t reqNo, std::int32_t thisId) {
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().PrepareRequestStream(*id);
}

void AudioStreamRequest::FadeInRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time, float vol,
                                       bool isLinear) {
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().FadeInRequestStream(*id, time, vol, isLinear);
}

void AudioStreamRequest::FadeOutRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time) {
  Note("fade ", reqNo);
  if (auto id = IdOfRequest(reqNo, thisId)) GetAudioManager().FadeOutRequestStream(*id, time);
}

void AudioStreamRequest::MoveVolAbsRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time, float vol,
                                           bool isLinear) {
  if (auto id = IdOfRequest(reqNo, thisId))
    GetAudioManager().MoveVolRequestStream(*id, time, vol, isLinear, MOVE_VOL_MODE::ABS);
}

void AudioStreamRequest::MoveVolRelRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time, float vol,
                                           bool isLinear) {
  if (auto id = IdOfRequest(reqNo, thisId))
    GetAudioManager().MoveVolRequestStream(*id, time, vol, isLinear, MOVE_VOL_MODE::REL);
}

void AudioStreamRequest::MoveVolRatRequest(std::int32_t reqNo, std::int32_t thisId, std::int32_t time, float vol,
                                           bool isLinear) {
  if (auto id = IdOfRequest(reqNo, thisId))
    GetAudioManager().MoveVolRequestStream(*id, time, vol, isLinear, MOVE_VOL_MODE::RAT);
}

void AudioStreamRequest::StopAll() {
  AudioCommonSystem::Note(gameObject().name + " stop all");
  if (!_audioResource) return;
  AudioManager& engine = GetAudioManager();
  for (const PlayAudioSourceStream& voice : engine.PlayAudioSourceStreamList())
    if (voice.isUse && voice.audioId.resourceId == _audioResource->resourceId) engine.StopRequestStream(voice.audioId);
}

bool AudioStreamRequest::IsSounding(std::int32_t reqNo, std::int32_t thisId) const {
  return GetAudioManager().IsStreamSounding(_audioResource, reqNo, thisId);
}

}  // namespace velden
