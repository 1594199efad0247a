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

float VolumeTarget(float current, float volume, VolumeMove mode, bool isLinear) {
  float linear = isLinear ? volume : Audio::FromDecibels(volume);
  switch (mode) {
    case VolumeMove::TO:
      return linear;
    case VolumeMove::BY:
      return Audio::FromDecibels(Audio::ToDecibels(current) + (isLinear ? Audio::ToDecibels(volume) : volume));
    case VolumeMove::TIMES:
      return current * volume;
  }
  SoundLog::Warning("MoveVolModeが未設定");
  return 0;
}

}  // namespace velden
