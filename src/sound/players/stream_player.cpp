#include "sound/players/stream_player.h"

#include "engine/objects/templates.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(StreamPlayer, "AudioStreamRequest")

void StreamPlayer::RegisterTables() {
  if (!Table()) return SoundLog::Info("{0} : LoadObjectが設定されていません", gameObject().name);
  _audioResource = GetAudioManager().RegisterStreams(Table(), "", life());
}

std::int32_t StreamPlayer::RowCount() const { return Table() ? static_cast<std::int32_t>(Table()->rows.size()) : 0; }

void StreamPlayer::UseTable(const Ref<AudioStreamRequestTableAsset>& table, const String& path) {
  if (!table) return;
  SetTable(table);
  _audioResource = GetAudioManager().RegisterStreams(table, path, life());
}

void StreamPlayer::Load(const String& path, std::uint64_t lifeSpan) {
  auto take = [this, path](Ref<AudioStreamRequestTableAsset> table) { UseTable(table, path); };
  ResourceLoading::LoadLater<AudioStreamRequestTableAsset>(path, Guard(this, take), lifeSpan);
}

Task StreamPlayer::LoadAndWait(String path, std::uint64_t lifeSpan) {
  SoundLog::Info("RegisterStreams のコルーチン開始");
  UseTable(co_await ResourceLoading::Load<AudioStreamRequestTableAsset>(path, lifeSpan), path);
  SoundLog::Info("RegisterStreams のコルーチン終了");
}

std::optional<AudioID> StreamPlayer::IdOfRequest(std::int32_t soundNumber, std::int32_t callerId) const {
  if (!_audioResource) return std::nullopt;
  Ref<StreamRow> row = _audioResource->audioStreamRequestTableAsset->FindRow(soundNumber);
  return row ? std::optional(row->IdIn(*_audioResource, callerId)) : std::nullopt;
}

void StreamPlayer::Request(std::int32_t soundNumber, std::int32_t callerId, bool fadesWithScene) {
  Request(soundNumber, callerId, AudioPlace{}, fadesWithScene);
}

void StreamPlayer::Request(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place,
                           bool fadesWithScene) {
  Send(soundNumber, callerId, place, fadesWithScene, /*isBgm=*/false);
}

void StreamPlayer::PlayMusic(std::int32_t soundNumber, std::int32_t callerId, bool fadesWithScene) {
  Send(soundNumber, callerId, {}, fadesWithScene, /*isBgm=*/true);
}

void StreamPlayer::Send(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place, bool fadesWithScene,
                        bool isBgm) {
  NoteRequest("", soundNumber);
  GetAudioManager().RequestStream(_audioResource, soundNumber, callerId, place, isBgm);
  if (!fadesWithScene) return;
  if (auto id = IdOfRequest(soundNumber, callerId))
    GetAudioManager().SetStreamEndsWithScene(*id, /*endsWithScene=*/true);
}

void StreamPlayer::Play(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place) {
  NoteRequest("", soundNumber);
  auto id = IdOfRequest(soundNumber, callerId);
  if (!id) return;
  Ref<StreamRow> row = _audioResource->audioStreamRequestTableAsset->FindRow(soundNumber);
  GetAudioManager().PlayStream(_audioResource, *id, row, place);
}

void StreamPlayer::Stop(std::int32_t soundNumber, std::int32_t callerId) {
  NoteRequest("stop ", soundNumber);
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().StopStreams(*id);
}

void StreamPlayer::Pause(std::int32_t soundNumber, std::int32_t callerId) {
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().PauseStreams(*id);
}

void StreamPlayer::Resume(std::int32_t soundNumber, std::int32_t callerId) {
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().ResumeStream(*id);
}

void StreamPlayer::Prepare(std::int32_t soundNumber, std::int32_t callerId) {
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().PrepareStreams(*id);
}

void StreamPlayer::FadeIn(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume,
                          bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().FadeInStream(*id, time, volume, isLinear);
}

void StreamPlayer::FadeOut(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time) {
  NoteRequest("fade ", soundNumber);
  if (auto id = IdOfRequest(soundNumber, callerId)) GetAudioManager().FadeOutStream(*id, time);
}

void StreamPlayer::FadeVolumeTo(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume,
                                bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId))
    GetAudioManager().FadeStreamVolume(*id, time, volume, isLinear, VolumeMove::TO);
}

void StreamPlayer::FadeVolumeBy(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume,
                                bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId))
    GetAudioManager().FadeStreamVolume(*id, time, volume, isLinear, VolumeMove::BY);
}

void StreamPlayer::ScaleVolume(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume,
                               bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId))
    GetAudioManager().FadeStreamVolume(*id, time, volume, isLinear, VolumeMove::TIMES);
}

void StreamPlayer::StopAll() {
  Audio::NoteRequest(gameObject().name + " stop all");
  if (!_audioResource) return;
  AudioManager& engine = GetAudioManager();
  for (const StreamVoice& voice : engine.StreamVoices())
    if (voice.isInUse && voice.audioId.resourceId == _audioResource->resourceId) engine.StopStreams(voice.audioId);
}

bool StreamPlayer::IsSounding(std::int32_t soundNumber, std::int32_t callerId) const {
  return GetAudioManager().IsStreamSounding(_audioResource, soundNumber, callerId);
}

}  // namespace velden
