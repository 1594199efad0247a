// How loud something is to a listener, as broadcasters measure it (EBU R 128).
#pragma once
#include "band/sound.h"

namespace sounds {

struct MeasuredLoudness {
  double loudness;  // LUFS, of the whole without its pauses
  double peak;      // decibels, including peaks between two samples

  // How loud the game is to be everywhere.
  bool IsWithinLimits() const { return loudness >= -19 && loudness <= -17 && peak <= -1; }
};
MeasuredLoudness Measure(const Sound& sound);

}  // namespace sounds
