// How loud something is to a listener, as broadcasters measure it (EBU R 128).
#pragma once
#include "band/sound.h"

namespace sounds {

struct Heard {
  double loudness;  // LUFS, of the whole without its pauses
  double peak;      // decibels, also between two samples

  // What the game is heard at, everywhere.
  bool IsRight() const { return loudness >= -19 && loudness <= -17 && peak <= -1; }
};
Heard Measure(const Sound& sound);

}  // namespace sounds
