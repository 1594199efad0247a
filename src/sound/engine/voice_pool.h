// What the pools of effect and stream voices share. For the sound engine's own files.
#pragma once
#include <algorithm>
#include <tuple>

#include "engine/audio/audio_source.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_voices.h"

namespace velden {

template <class Voice>
void LogVoice(const Voice& voice, const char* action) {
  SoundLog::Info("{0} : {1}", voice.audioSource->clip ? voice.audioSource->clip->name : String(""), action);
}

template <class Voice>
void StopVoice(Voice& voice) {
  voice.isInUse = false;
  voice.state = decltype(voice.state)::STOP;
  voice.audioSource->Stop();
  voice.audioSource->clip = nullptr;
}

template <class Voice>
bool IsOrphan(const Voice& voice) {
  if (!voice.isInUse || voice.state == decltype(voice.state)::STOPPING) return false;
  const Ref<Life>& player = voice.audioResource->player;
  return player && player->over && voice.row->lifetime != AudioRequestRow::TO_ITS_END;
}

// Slowly enough for a whole click to be heard.
template <class Voice>
void FadeOrphan(Voice& voice) {
  constexpr std::int32_t OrphanFade = 500;
  if (voice.state == decltype(voice.state)::PAUSE) return StopVoice(voice);
  voice.fade.Start(voice.audioSource->volume, 0, OrphanFade);
  voice.state = decltype(voice.state)::STOPPING;
  if (const Ref<AudioClip>& clip = voice.audioSource->clip)
    SoundLog::Info("{0} : its player has gone {1} s before its end", clip->name,
                   clip->Length() - voice.audioSource->Time());
}

// Both return whether the voice was in the state for it.
template <class Voice>
bool PauseVoice(Voice& voice) {
  using State = decltype(voice.state);
  if (!voice.isInUse || voice.state != State::PLAY) return false;
  voice.audioSource->Pause();
  voice.state = State::PAUSE;
  LogVoice(voice, "Pause");
  return true;
}
template <class Voice>
bool ResumeVoice(Voice& voice) {
  using State = decltype(voice.state);
  if (!voice.isInUse || voice.state != State::PAUSE) return false;
  voice.audioSource->Resume();
  voice.state = State::PLAY;
  LogVoice(voice, "Resume");
  return true;
}

template <class Pool, class Test>
auto* FirstVoice(Pool& pool, Test test) {
  auto found = std::ranges::find_if(pool, test);
  return found == pool.end() ? nullptr : &*found;
}

template <class Pool>
std::int32_t CountVoices(const Pool& pool, const AudioID& id) {
  return static_cast<std::int32_t>(std::ranges::count_if(pool, [&](auto& voice) { return voice.Answers(id); }));
}

// `act` returns whether it did something; `ifNone` is logged if it never did.
template <class Pool, class Act>
void CommandVoices(Pool& pool, const AudioID& id, const char* ifNone, Act act) {
  bool hasActed = false;
  for (auto& voice : pool)
    if (voice.Answers(id) && act(voice)) hasActed = true;
  if (!hasActed) SoundLog::Info(ifNone);
}

// The voice that gives way at a limit: the oldest with the lowest priority; those that are already stopping come last.
template <class Pool, class Test>
auto* LowestVoice(Pool& pool, Test isCandidate) {
  auto rank = [](auto& voice) {
    return std::tuple(voice.state == decltype(voice.state)::STOPPING, voice.row->priority, voice.startOrder);
  };
  typename Pool::value_type* lowest = nullptr;
  for (auto& voice : pool)
    if (isCandidate(voice) && (!lowest || rank(voice) < rank(*lowest))) lowest = &voice;
  return lowest;
}

template <class Pool>
void MarkForSceneChange(Pool& pool, const AudioID& id, bool endsWithScene) {
  auto* voice = FirstVoice(
      pool, [&](auto& each) { return each.isInUse && each.audioId == id && each.endsWithScene != endsWithScene; });
  if (voice) voice->endsWithScene = endsWithScene;
}

// BY adds decibels.
float VolumeTarget(float current, float volume, VolumeMove mode, bool isLinear);

}  // namespace velden
