// Shows sounds to the eye.
#pragma once

#include "band/text.h"

namespace sounds {

// Draws a strip for each file, Ogg or recorded: its spectrogram from 40 Hz to 16 kHz over its outline. Prints its
// figures, and what its score tells.
void DrawChart(const std::string& picture, const Words& files);
bool CheckLoudness(const Words& recordings);  // tells of each how loud it is

}  // namespace sounds
