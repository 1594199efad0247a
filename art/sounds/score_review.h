// Searches a score for what would tire its listeners, or make them wince.
#pragma once

#include "band/score.h"

namespace sounds {

struct ScoreReview {
  explicit ScoreReview(const Score& score);

  int bars = 0, differentBars = 0;  // all bars, and how many of them have different melodies, going by the loudest part
  int effectClashPercent = 0;       // how often a note of the effects is a half step away from a note of the chord
  std::vector<std::string> clashes;  // notes a half step apart that sound together without belonging to their chord
};

}  // namespace sounds
