// The kinds of sound whose volume the player sets, and where the device keeps it.
#pragma once
#include <cstdint>

#include "sound/engine/audio_mixer_manager.h"
#include "storage/records/home_records.h"

namespace velden {

struct SoundKind {
  enum TYPE : std::int32_t { BGM, VOICE, SE, SYSTEM, MAX };
  TYPE type;
  AudioMixerManager::VOLUME_TYPE volumeType;
  float OptionLocalData::* volume;
  bool OptionLocalData::* isMute;
};
inline constexpr SoundKind SoundKinds[] = {
    {SoundKind::BGM, AudioMixerManager::VOLUME_TYPE_BGM, &OptionLocalData::VolumeBGM, &OptionLocalData::IsMuteBGM},
    {SoundKind::VOICE, AudioMixerManager::VOLUME_TYPE_VOICE, &OptionLocalData::VolumeVoice,
     &OptionLocalData::IsMuteVoice},
    {SoundKind::SE, AudioMixerManager::VOLUME_TYPE_SE, &OptionLocalData::VolumeSE, &OptionLocalData::IsMuteSE},
    {SoundKind::SYSTEM, AudioMixerManager::VOLUME_TYPE_SYSTEM, &OptionLocalData::VolumeSystem,
     &OptionLocalData::IsMuteSystem},
};

void ApplySoundOptions();  // those that the device has saved

}  // namespace velden
