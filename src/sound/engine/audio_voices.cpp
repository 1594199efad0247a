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

float VolumeTarget(float current, float vol, MOVE_VOL_MODE mode, bool isFloat) {
  float linear = isFloat ? vol : AudioCommonSystem::CalcDecibel2Float(vol);
  switch (mode) {
    case MOVE_VOL_MODE::ABS:
      return linear;
    case MOVE_VOL_MODE::REL:
      return AudioCommonSystem::CalcDecibel2Float(AudioCommonSystem::CalcFloat2Decibel(current) +
                                                  (isFloat ? AudioCommonSystem::CalcFloat2Decibel(vol) : vol));
    case MOVE_VOL_MODE::RAT:
      return current * vol;
  }
  SoundLog::Warning("MoveVolModeが未設定");
  return 0;
}

}  // namespace velden
