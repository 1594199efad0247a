#include "sound/se.h"

#include "sound/audio.h"

namespace velden {

void PlaySe(std::int32_t se) { Audio::SystemSoundPlayer()->Request(se); }

}  // namespace velden
