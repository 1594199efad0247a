// What a player has that the tables no longer know. Rules can't reckon with it, so it waits aside while one works, and
// is there again should its row come back. What he has chosen or begun with it is forgotten.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

bool IsGone(const Item& item);  // the tables don't know it any more

class RemovedGoneContent {
 public:
  explicit RemovedGoneContent(Player& player);  // takes it
  void Return(Player& player) const;

 private:
  Player _had;  // only the lists that are taken from
};
inline void RemoveGoneContent(Player& player) { RemovedGoneContent{player}; }  // for good

}  // namespace velden::sandbox
