#include "engine/audio/audio_source.h"

#include <cmath>

#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_recorder.h"
#include "engine/audio/audio_system.h"
#include "engine/audio/audio_voice.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(AudioSource)

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void AudioSource::Play(double delaySeconds) {
  Stop();
  if (!clip || clip->frameCount == 0 || !IsActive()) return;
  _playingClip = clip;
  _delay = delaySeconds;
  if (!std::exchange(_isListed, true)) AudioSystem::Enlist(*this);
}

void AudioSource::Stop() {
  _voice.reset();
  _playingClip = nullptr;
  _time = 0;
  _isPaused = false;
}

void AudioSource::Pause() { _isPaused = !HasEnded(); }
void AudioSource::Resume() { _isPaused = false; }

double AudioSource::Time() const {
  return _voice ? static_cast<double>(_voice->FrameInClip()) / _playingClip->sampleRate : _time;
}

std::int64_t AudioSource::FrameInClip() const {
  return _playingClip ? std::llround(Time() * _playingClip->sampleRate) : 0;
}

void AudioSource::SetTime(double seconds) {
  if (HasEnded()) return;
  _voice.reset();
  _time = std::max(seconds, 0.0);
  if (_time < _playingClip->Length()) return;
  if (loop)
    _time = static_cast<double>(_playingClip->FrameAfter(std::llround(_time * _playingClip->sampleRate))) /
            _playingClip->sampleRate;
  else
    Stop();
}

void AudioSource::Advance(AudioDevice* device, double seconds) {
  if (HasEnded()) return;
  bool isPausedNow = _isPaused || gameObject().world().isPaused();
  if (_delay > 0) {
    if (!isPausedNow) _delay -= seconds;
  } else if (device) {
    AdvanceOnDevice(*device, isPausedNow);
  } else if (!isPausedNow) {
    SetTime(_time + seconds * std::max(pitch, 0.f));
  }
}

void AudioSource::AdvanceOnDevice(AudioDevice& device, bool isPausedNow) {
  AudioMixerGroup::Gains mixed = output ? output->HeardGains() : AudioMixerGroup::Gains{};
  if (!AudioRecorder::IsHeard(output.get())) mixed.volume = 0;
  if (!_voice) {
    _voice = std::make_unique<AudioVoice>(device, _playingClip, FrameInClip());
    if (AudioRecorder* recorder = AudioRecorder::Current())
      recorder->LabelSound(_playingClip->name, output.get(), volume * mixed.volume);
  }
  _voice->Update({.gain = volume * mixed.volume,
                  .pitch = std::max(pitch, 0.f),
                  .pan = pan,
                  .treble = mixed.treble,
                  .loops = loop,
                  .isPaused = isPausedNow});
  if (_voice->HasEnded()) Stop();
}

}  // namespace velden
