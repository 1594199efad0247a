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
  if (!clip || clip->frames == 0 || !IsActive()) return;
  _playing = clip;
  _delay = delaySeconds;
  if (!std::exchange(_isListed, true)) AudioSystem::Enlist(*this);
}

void AudioSource::Stop() {
  _voice.reset();
  _playing = nullptr;
  _time = 0;
  _isPaused = false;
}

void AudioSource::Pause() { _isPaused = !HasEnded(); }
void AudioSource::Resume() { _isPaused = false; }

double AudioSource::Time() const { return _voice ? static_cast<double>(_voice->Frame()) / _playing->frequency : _time; }

std::int64_t AudioSource::Frame() const { return _playing ? std::llround(Time() * _playing->frequency) : 0; }

void AudioSource::SetTime(double seconds) {
  if (HasEnded()) return;
  _voice.reset();
  _time = std::max(seconds, 0.0);
  if (_time < _playing->Length()) return;
  if (loop)
    _time = static_cast<double>(_playing->FrameAfter(std::llround(_time * _playing->frequency))) / _playing->frequency;
  else
    Stop();
}

void AudioSource::Advance(AudioDevice* device, double seconds) {
  if (HasEnded()) return;
  bool isHeld = _isPaused || gameObject().world().isPaused();
  if (_delay > 0) {
    if (!isHeld) _delay -= seconds;
  } else if (device) {
    AdvanceOnDevice(*device, isHeld);
  } else if (!isHeld) {
    SetTime(_time + seconds * std::max(pitch, 0.f));
  }
}

void AudioSource::AdvanceOnDevice(AudioDevice& device, bool isHeld) {
  AudioMixerGroup::Gains mixed = output ? output->Heard() : AudioMixerGroup::Gains{};
  if (!AudioRecorder::IsHeard(output.get())) mixed.volume = 0;
  if (!_voice) {
    _voice = std::make_unique<AudioVoice>(device, _playing, Frame());
    if (AudioRecorder* recorder = AudioRecorder::Current())
      recorder->LabelSound(_playing->name, output.get(), volume * mixed.volume);
  }
  _voice->Update({.gain = volume * mixed.volume,
                  .pitch = std::max(pitch, 0.f),
                  .pan = pan,
                  .treble = mixed.treble,
                  .loops = loop,
                  .isPaused = isHeld});
  if (_voice->HasEnded()) Stop();
}

}  // namespace velden
