// The music's own fades, on objects of their own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/enums.h"

namespace velden {

// Fades out the main music, then destroys its own object.
class Utility_BgmFadeOutBehaviour : public Component {
 public:
  VELDEN_ENUM_IN(State, NONE = -1, IDLE = 0, FADE_OUT = 1, FINISHED = 2, COUNT = 3)
  void FadeOut(float seconds);
  bool IsFinished() const { return _state == State::FINISHED; }
  void Update() override;

 private:
  State _state = State::IDLE;
  float _timer = 0;
};

// Moves the mixer's music volume. It sounds even, since the linear volume moves evenly, not the decibels.
class Utility_BgmVolumeFade : public Component {
 public:
  void Play(float startVolume, float endVolume, float fadeSeconds, bool isInverse, Action<> finishCallback = {});
  void Update() override;

 private:
  float _startVolume = 0, _endVolume = 0, _fadeSeconds = 0, _currentTime = 0;
  bool _isRunning = false;
  Action<> _finishCallback;
};

}  // namespace velden
