// Makes sounds visible.
#pragma once

#include "band/text.h"

namespace sounds {

// Draws a strip for each file, Ogg or recorded: its spectrogram from 40 Hz to 16 kHz, over its outline. Prints its
// figures, and what its score says.
void DrawChart(const std::string& picture, const Words& files);
bool CheckLoudness(const Words& recordings);  // prints how loud each one is

}  // namespace sounds
