// Reads a score for what its listeners would tire of, or wince at.
#pragma once

#include "band/score.h"

namespace sounds {

struct ScoreReview {
  explicit ScoreReview(const Score& score);

  int bars = 0, differentBars = 0;   // all bars, and those whose melody differs: what the loudest part plays
  int effectClashPercent = 0;        // how often a note of the effects lies a half step beside the chord
  std::vector<std::string> clashes;  // notes a half step apart that sound together, and not by their chord
};

}  // namespace sounds
