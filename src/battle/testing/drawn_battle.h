// A battle drawn from one seed: its quest or raid, the party with all that it can wear and learn, and whether it is
// played by hand.
#pragma once
#include "battle/testing/quest_play.h"

namespace velden {

class DrawnBattle {
 public:
  static int KindCount();  // this many seeds in a row cover every battle quest and raid boss of the content
  // For a test's loop: `usual` seeds, or as many as the variable VELDEN_SEEDS says, from VELDEN_FIRST_SEED on.
  static std::vector<int> Seeds(int usual, int stride = 1);

  explicit DrawnBattle(int seed);  // sets it up in the current ContentGame, for the next QuestPlay

  PlayOptions options;
  std::string name;  // for a failure's message
};

}  // namespace velden
