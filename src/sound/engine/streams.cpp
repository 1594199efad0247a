// Music, jingles and long voices.
#include "sound/engine/audio_manager.h"
#include "sound/engine/voice_pool.h"

namespace velden {

static Ref<StreamRow> StreamRowOf(const Ref<AudioResource>& resource, std::int32_t soundNumber) {
  if (!resource || !resource->audioStreamRequestTableAsset) return nullptr;
  return resource->audioStreamRequestTableAsset->FindRow(soundNumber);
}

static void BeginFadeOut(StreamVoice& voice, std::int32_t time) {
  voice.fade.Start(voice.audioSource->volume, 0, time);
  voice.state = AUDIO_STREAM_STATE::STOPPING;
  LogVoice(voice, "FadeOut Start");
}

void AudioManager::RequestStream(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                                 const AudioPlace& place, bool isBgm) {
  Ref<StreamRow> row = StreamRowOf(resource, soundNumber);
  if (!row) return;
  AudioID id = row->IdIn(*resource, callerId);
  const String& tableName = resource->audioStreamRequestTableAsset->name;
  String word = row->command == AUDIO_STREAM_COMMAND::PAUSE ? "POUSE" : NameOf(row->command);
  SoundLog::Info("STREAM_COMMAND : {0} : {1} : {2}", word, soundNumber, tableName);
  if (isBgm) LastMusicNumber = soundNumber;  // if a link follows, that is remembered instead
  RunStreamRow(resource, id, row, place, isBgm);
  AddLogEntry(tableName, soundNumber, word, *row, id);
}

void AudioManager::RunStreamRow(const Ref<AudioResource>& resource, const AudioID& id, const Ref<StreamRow>& row,
                                const AudioPlace& place, bool isBgm) {
  using enum AUDIO_STREAM_COMMAND;
  constexpr bool IsLinear = false;
  switch (row->command) {
    case BRANK:
      return;
    case PLAY:
      return PlayStream(resource, id, row, place, isBgm);
    case STOP:
      return StopStreams(id);
    case PAUSE:
      return PauseStreams(id);
    case FADE_IN:
      return FadeInStream(id, row->time, row->volume, IsLinear);
    case FADE_OUT:
      return FadeOutStream(id, row->time);
    case MOVE_VOL_ABS:
      return FadeStreamVolume(id, row->time, row->volume, IsLinear, VolumeMove::TO);
    case MOVE_VOL_REL:
      return FadeStreamVolume(id, row->time, row->volume, IsLinear, VolumeMove::BY);
    case MOVE_VOL_RAT:
      return FadeStreamVolume(id, row->time, row->volume, IsLinear, VolumeMove::TIMES);
    case PREPARE:
      return PrepareStreams(id);
    case RESUME:
      return ResumeStream(id);
  }
}

// The same piece, which may have another number in another table. One that fades out or is paused has to start again.
const StreamVoice* AudioManager::FindMusic(const AudioID& id, const StreamRow& row) const {
  Ref<AudioClip> piece = row.clip.Get();
  return FirstVoice(_streamVoices, [&](const StreamVoice& each) {
    return each.Answers(id) && each.state == AUDIO_STREAM_STATE::PLAY && piece && each.audioSource->clip &&
           each.audioSource->clip->name == piece->name && each.row->pitch == row.pitch;
  });
}

void AudioManager::PlayStream(const Ref<AudioResource>& resource, const AudioID& id, const Ref<StreamRow>& row,
                              const AudioPlace& place, bool isBgm) {
  if (!row) return;
  if (isBgm && FindMusic(id, *row))
    return SoundLog::Info("すでに同一テーブル、リクエスト番号が再生されているのでPlayRequestを中断。");
  StreamVoice* voice = FirstVoice(_streamVoices, [](auto& each) { return !each.isInUse; });
  if (!voice) return SoundLog::Warning("PlayRequestStream() : 未使用のAudioSourceの取得に失敗");
  if (IsBlocked(_streamBlocks, id)) return;
  if (row->limit > 0 && CountVoices(_streamVoices, id) >= row->limit) {
    StreamVoice* low = LowestVoice(_streamVoices, [&](auto& each) { return each.Answers(id); });
    if (row->priority < low->row->priority) return;
    StopStream(*low);
  }

  AudioSource& source = *voice->audioSource;
  source.volume = Audio::FromDecibels(row->volume);
  source.pitch = Audio::FromCents(static_cast<float>(row->pitch));
  source.pan = row->pan == -1 ? 0 : Audio::FromPan(row->pan);
  source.clip = row->clip.Get();
  StartVoice(source, *row, resource->audioStreamRequestTableAsset->name, place, AUDIO_CATEGORY::NONE, row->delayTime);
  voice->isInUse = true;
  voice->isBgm = isBgm;
  voice->state = AUDIO_STREAM_STATE::PLAY;
  voice->audioId = id;
  voice->audioResource = resource;
  voice->row = row;
  voice->startOrder = ++_startCount;
  voice->place = place;
  voice->fade = {};
  voice->endsWithScene = row->lifetime == AudioRequestRow::UNTIL_SCENE_CHANGE;

  BlockRepeats(_streamBlocks, id, *row, row->delayTime);
  if (row->link == -1 || _streamLinkDepth >= StreamVoiceCount) return;  // links may lead in a circle
  ++_streamLinkDepth;
  RequestStream(resource, row->link, id.callerId, place, isBgm);
  --_streamLinkDepth;
}

// As its own row says: at once, or with a fade.
bool AudioManager::StopStream(StreamVoice& voice) {
  if (voice.row->stopFadeTime == -1) {
    LogVoice(voice, "Stop");
    StopVoice(voice);
  } else {
    BeginFadeOut(voice, voice.row->stopFadeTime);
  }
  return true;
}

void AudioManager::StopStreams(const AudioID& id) {
  CommandVoices(_streamVoices, id, "該当する音がないので止めれませんでした", StopStream);
}

void AudioManager::PauseStreams(const AudioID& id) {
  CommandVoices(_streamVoices, id, "該当する音がないので一時停止できませんでした", PauseVoice<StreamVoice>);
}

void AudioManager::ResumeStream(const AudioID& id) {
  for (StreamVoice& voice : _streamVoices)
    if (voice.Answers(id) && ResumeVoice(voice)) return;
  SoundLog::Info("該当する音がないので一時停止からの復帰ができませんでした");
}

void AudioManager::PauseAllStreams() {
  for (StreamVoice& voice : _streamVoices) PauseVoice(voice);
}

void AudioManager::ResumeAllStreams() {
  for (StreamVoice& voice : _streamVoices) ResumeVoice(voice);
}

StreamVoice* AudioManager::FindLastingStream(const AudioID& id) {
  return FirstVoice(_streamVoices,
                    [&](auto& voice) { return voice.Answers(id) && voice.state != AUDIO_STREAM_STATE::STOPPING; });
}

void AudioManager::FadeInStream(const AudioID& id, std::int32_t time, float volume, bool isLinear) {
  StreamVoice* voice = FindLastingStream(id);
  if (!voice) return SoundLog::Info("該当する音がないのでフェードインを開始できませんでした");
  voice->state = AUDIO_STREAM_STATE::PLAY;
  voice->audioSource->volume = 0;
  voice->fade.Start(0, VolumeTarget(0, volume, VolumeMove::TO, isLinear), time);
  LogVoice(*voice, "FadeIn Start");
}

void AudioManager::FadeOutStream(const AudioID& id, std::int32_t time) {
  StreamVoice* voice = FindLastingStream(id);
  if (!voice) return SoundLog::Info("該当する音がないのでフェードアウトを開始できませんでした");
  BeginFadeOut(*voice, time);
}

void AudioManager::FadeStreamVolume(const AudioID& id, std::int32_t time, float volume, bool isLinear,
                                    VolumeMove mode) {
  StreamVoice* voice = FirstVoice(_streamVoices, [&](auto& each) { return each.Answers(id); });
  if (!voice) return SoundLog::Info("該当する音がないのでボリューム変更を開始できませんでした");
  float current = voice->audioSource->volume;
  voice->fade.Start(current, VolumeTarget(current, volume, mode, isLinear), time);
  LogVoice(*voice, "FadeOut Start");
}

void AudioManager::PrepareStreams(const AudioID&) { SoundLog::Info("再生前に事前に読み込むリクエスト(未実装)"); }

bool AudioManager::IsStreamSounding(const Ref<AudioResource>& resource, std::int32_t soundNumber,
                                    std::int32_t callerId) const {
  Ref<StreamRow> row = StreamRowOf(resource, soundNumber);
  return row && CountVoices(_streamVoices, row->IdIn(*resource, callerId)) > 0;
}

bool AudioManager::IsMusicPlaying() const {
  return FirstVoice(_streamVoices, [](auto& voice) { return voice.isInUse && voice.isBgm; });
}

const StreamVoice* AudioManager::FindStream(std::int32_t soundNumber, const AudioID& id) const {
  return FirstVoice(_streamVoices,
                    [&](auto& voice) { return voice.Answers(id) && voice.row->soundNumber == soundNumber; });
}

bool AudioManager::IsStreamStopping(std::int32_t soundNumber, const AudioID& id) const {
  const StreamVoice* voice = FindStream(soundNumber, id);
  return voice && voice->state == AUDIO_STREAM_STATE::STOPPING;
}

void AudioManager::SetStreamEndsWithScene(const AudioID& id, bool endsWithScene) {
  MarkForSceneChange(_streamVoices, id, endsWithScene);
}

}  // namespace velden
