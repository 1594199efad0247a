// How loud something is to a listener, as broadcasters measure it (EBU R 128).
#pragma once
#include "band/sound.h"

namespace sounds {

struct MeasuredLoudness {
  double loudness;  // LUFS, of the whole without its pauses
  double peak;      // decibels, also between two samples

  // What the game is heard at, everywhere.
  bool IsWithinLimits() const { return loudness >= -19 && loudness <= -17 && peak <= -1; }
};
MeasuredLoudness Measure(const Sound& sound);

}  // namespace sounds
