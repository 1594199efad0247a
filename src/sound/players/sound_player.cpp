#include "sound/players/sound_player.h"

#include "engine/objects/templates.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(SoundPlayer, "AudioRequest")

void SoundPlayer::RegisterTables() {
  auto enter = [this](const Ref<AudioRequestTableAsset>& table, Ref<AudioResource>& resource) {
    if (!table) return;
    SoundLog::Info("{0}の読み込みを行います。", table->name);
    resource = GetAudioManager().RegisterSounds(table, "", life());
  };
  if (!Sounds()) return enter(Table(), _audioResource);
  for (std::size_t slot = 0; slot < AudioCategoryCount; ++slot)
    enter(Sounds()->TableOf(static_cast<AUDIO_CATEGORY>(slot)), _audioResourceArray[slot]);
}

void SoundPlayer::UseTable(const Ref<AudioRequestTableAsset>& table, const String& path) {
  if (!table) return;
  SetTable(table);
  _audioResource = GetAudioManager().RegisterSounds(table, path, life());
}

void SoundPlayer::Load(const String& path, std::uint64_t lifeSpan, Action<Ref<AudioRequestTableAsset>> finishCallback) {
  auto take = [this, path, finishCallback](Ref<AudioRequestTableAsset> table) {
    UseTable(table, path);
    if (finishCallback) finishCallback(table);
  };
  ResourceLoading::LoadLater<AudioRequestTableAsset>(path, Guard(this, take), lifeSpan);
}

Task SoundPlayer::LoadAndWait(String path, std::uint64_t lifeSpan) {
  SoundLog::Info("RegisterSounds のコルーチン開始");
  UseTable(co_await ResourceLoading::Load<AudioRequestTableAsset>(path, lifeSpan), path);
  SoundLog::Info("RegisterSounds のコルーチン終了");
}

const Ref<AudioResource>& SoundPlayer::ResourceOf(AUDIO_CATEGORY category) const {
  auto slot = static_cast<std::size_t>(category);
  return slot < AudioCategoryCount ? _audioResourceArray[slot] : _audioResource;
}

std::optional<AudioID> SoundPlayer::IdOfRequest(std::int32_t soundNumber, std::int32_t callerId,
                                                const Ref<AudioResource>& resource) {
  if (!resource || !resource->audioRequestTableAsset) return std::nullopt;
  Ref<SeRow> row = resource->audioRequestTableAsset->FindRow(soundNumber);
  return row ? std::optional(row->IdIn(*resource, callerId)) : std::nullopt;
}

void SoundPlayer::Request(std::int32_t soundNumber, AUDIO_CATEGORY category, Ptr<GameObject> owner,
                          std::int32_t callerId) {
  Request(soundNumber, SeOptions{.callerId = callerId, .place = {.owner = owner}, .category = category});
}

void SoundPlayer::Request(std::int32_t soundNumber, const SeOptions& options) {
  NoteRequest("", soundNumber);
  const Ref<AudioResource>& resource = ResourceOf(options.category);
  if (!resource) return SoundLog::Warning("audioResourceがNULLです。");
  AudioManager& engine = GetAudioManager();
  if (options.category == AUDIO_CATEGORY::RIDER_FOOTSTEPS) {
    std::int32_t onThisGround = soundNumber + static_cast<std::int32_t>(engine.FootstepsType);
    SoundLog::Info(
        "カテゴリーが【RIDER_FOOTSTEPS】なのでステージに応じて足音の設定を変更する\n変更前 : {0}\n変更後 : {1}",
        soundNumber, onThisGround);
    soundNumber = onThisGround;
  }
  engine.RequestSe(resource, soundNumber, options.callerId, options.place, options.category,
                   {options.attribute, options.level, options.delay});
  if (!options.fadesWithScene) return;
  if (auto id = IdOfRequest(soundNumber, options.callerId, resource))
    engine.SetSeEndsWithScene(*id, /*endsWithScene=*/true);
}

void SoundPlayer::Request(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place,
                          AUDIO_CATEGORY category, const Ref<AudioResource>& audioResource) {
  NoteRequest("", soundNumber);
  if (!audioResource) return SoundLog::Warning("audioResourceがNULLです。");
  GetAudioManager().RequestSe(audioResource, soundNumber, callerId, place, category);
}

void SoundPlayer::KeyOn(std::int32_t soundNumber, std::int32_t callerId, const AudioPlace& place) {
  NoteRequest("", soundNumber);
  auto id = IdOfRequest(soundNumber, callerId, _audioResource);
  if (!id) return;
  Ref<SeRow> row = _audioResource->audioRequestTableAsset->FindRow(soundNumber);
  GetAudioManager().KeyOnSe(_audioResource, *id, row, soundNumber, place, AUDIO_CATEGORY::NONE);
}

void SoundPlayer::KeyOff(std::int32_t soundNumber, std::int32_t callerId) {
  NoteRequest("key off ", soundNumber);
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource)) GetAudioManager().KeyOffSe(*id);
}

void SoundPlayer::Stop(std::int32_t soundNumber, std::int32_t callerId) {
  NoteRequest("stop ", soundNumber);
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource)) GetAudioManager().StopSe(*id);
}

void SoundPlayer::Pause(std::int32_t soundNumber, std::int32_t callerId) {
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource)) GetAudioManager().PauseSe(*id);
}

void SoundPlayer::Resume(std::int32_t soundNumber, std::int32_t callerId) {
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource)) GetAudioManager().ResumeSe(*id);
}

void SoundPlayer::FadeVolume(std::int32_t soundNumber, std::int32_t callerId, std::int32_t time, float volume,
                             VolumeMove mode, bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource))
    GetAudioManager().FadeSeVolume(*id, time, volume, mode, isLinear);
}

void SoundPlayer::SetVolume(std::int32_t soundNumber, std::int32_t callerId, float volume, VolumeMove mode,
                            bool isLinear) {
  if (auto id = IdOfRequest(soundNumber, callerId, _audioResource))
    GetAudioManager().SetSeVolume(*id, volume, mode, isLinear);
}

void SoundPlayer::StopAll(Ptr<GameObject> owner) {
  AudioManager& engine = GetAudioManager();
  for (const SeVoice& voice : engine.SeVoices()) {
    if (!voice.isInUse || voice.place.owner != owner) continue;
    for (const Ref<AudioResource>& resource : _audioResourceArray)
      if (resource && resource->resourceId == voice.audioId.resourceId) engine.KeyOffSe(voice.audioId);
  }
}

bool SoundPlayer::IsSounding(std::int32_t soundNumber, std::int32_t callerId) const {
  return IsSounding(soundNumber, AUDIO_CATEGORY::NONE, callerId);
}

bool SoundPlayer::IsSounding(std::int32_t soundNumber, AUDIO_CATEGORY category, std::int32_t callerId) const {
  return GetAudioManager().IsSeSounding(ResourceOf(category), soundNumber, callerId);
}

}  // namespace velden
