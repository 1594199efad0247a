// Plays a sound of the interface by its name: PlaySe(Se::SND_SYSTEM_KETTEI);
#pragma once
#include "sound/audio_request_def.h"

namespace velden {

using Se = AudioRequestDef::SndSystem;
void PlaySe(std::int32_t se);

}  // namespace velden
