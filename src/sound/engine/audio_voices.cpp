#include "sound/engine/voice_pool.h"

namespace velden {

void VolumeFade::Start(float from, float to, std::int32_t milliseconds) {
  *this = {.isFade = true, .fadeTime = milliseconds / 1000.f, .fadeStartVol = from, .fadeEndVol = to};
}

float VolumeFade::Step(float seconds) {
  fadeTimer += seconds;
  isFade = fadeTimer <= fadeTime && fadeTime > 0;
  return isFade ? fadeStartVol + (fadeEndVol - fadeStartVol) * (fadeTimer / fadeTime) : fadeEndVol;
}

float VolumeTarget(float current, float vol, MOVE_VOL_MODE mode, bool isLinear) {
  float linear = isLinear ? vol : AudioCommonSystem::FromDecibels(vol);
  switch (mode) {
    case MOVE_VOL_MODE::ABS:
      return linear;
    case MOVE_VOL_MODE::REL:
      return AudioCommonSystem::FromDecibels(AudioCommonSystem::ToDecibels(current) +
                                             (isLinear ? AudioCommonSystem::ToDecibels(vol) : vol));
    case MOVE_VOL_MODE::RAT:
      return current * vol;
  }
  SoundLog::Warning("MoveVolModeが未設定");
  return 0;
}

}  // namespace velden
