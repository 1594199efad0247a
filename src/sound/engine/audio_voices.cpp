#include "sound/engine/voice_pool.h"

namespace velden {

void VolumeFade::Start(float from, float to, std::int32_t milliseconds) {
  *this = {.isRunning = true, .duration = milliseconds / 1000.f, .startVolume = from, .endVolume = to};
}

float VolumeFade::Step(float seconds) {
  secondsPassed += seconds;
  isRunning = secondsPassed <= duration && duration > 0;
  return isRunning ? startVolume + (endVolume - startVolume) * (secondsPassed / duration) : endVolume;
}

float VolumeTarget(float current, float vol, MOVE_VOL_MODE mode, bool isLinear) {
  float linear = isLinear ? vol : Audio::FromDecibels(vol);
  switch (mode) {
    case MOVE_VOL_MODE::ABS:
      return linear;
    case MOVE_VOL_MODE::REL:
      return Audio::FromDecibels(Audio::ToDecibels(current) + (isLinear ? Audio::ToDecibels(vol) : vol));
    case MOVE_VOL_MODE::RAT:
      return current * vol;
  }
  SoundLog::Warning("MoveVolModeが未設定");
  return 0;
}

}  // namespace velden
