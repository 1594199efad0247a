#include "sound/engine/bgm_fades.h"

#include "sound/audio.h"

namespace velden {

void Utility_BgmFadeOutBehaviour::FadeOut(float seconds) {
  Audio::MainMusicPlayer()->FadeOut(0, -1, static_cast<std::int32_t>(seconds * 1000));
  _timer = seconds;
  _state = State::FADE_OUT;
}

void Utility_BgmFadeOutBehaviour::Update() {
  if (_state != State::FADE_OUT) return;
  _timer = std::max(_timer - World::Current().deltaTime, 0.0f);
  if (_timer > 0 && Audio::MainMusicPlayer()->IsSounding(0, -1)) return;
  _state = State::FINISHED;
  gameObject().Destroy();
}

void Utility_BgmVolumeFade::Play(float startVolume, float endVolume, float fadeSeconds, bool, Action<> finishCallback) {
  _startVolume = startVolume;
  _endVolume = endVolume;
  _fadeSeconds = fadeSeconds;
  _currentTime = 0;
  _finishCallback = std::move(finishCallback);
  _isRunning = true;
}

void Utility_BgmVolumeFade::Update() {
  if (!_isRunning) return;
  _currentTime += World::Current().deltaTime;
  float part = _fadeSeconds > 0 ? std::min(_currentTime / _fadeSeconds, 1.0f) : 1;
  float from = Audio::FromDecibels(_startVolume);
  float to = Audio::FromDecibels(_endVolume);
  Audio::GetAudioManager()->SetVolume(0, Audio::ToDecibels(from + part * (to - from)));
  if (part < 1) return;
  _isRunning = false;
  gameObject().Destroy();
  if (_finishCallback) _finishCallback();
}

}  // namespace velden
