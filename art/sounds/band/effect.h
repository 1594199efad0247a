// The small synthesizer of effects and voices: layers of tones and filtered noise (README.md).
#pragma once

#include <string>

#include "sound.h"

namespace sounds {

Sound Synthesize(const std::string& text);  // one "clip" line with its layers

}  // namespace sounds
