// Reads a score for what its listeners would tire of, or wince at.
#pragma once

#include "band/score.h"

namespace sounds {

struct Study {
  explicit Study(const Score& score);

  int bars = 0, melodies = 0;     // the melody: what the loudest part plays; how many bars of it differ
  int effectClashes = 0;          // percent: how often a note of the effects lies a half step beside the chord
  std::vector<std::string> rubs;  // notes a half step apart that sound together, and not by their chord
};

}  // namespace sounds
