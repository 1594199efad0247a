// Plays a sound of the interface by its name: PlaySe(Se::SND_SYSTEM_DECIDE);
#pragma once
#include "sound/sound_numbers.h"

namespace velden {

using Se = SoundNumbers::SndSystem;
void PlaySe(std::int32_t se);

}  // namespace velden
