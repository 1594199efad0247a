// What a player has that the tables no longer know. Rules can't work with it, so it is set aside while one runs. He
// keeps it, in case its row comes back, but what he has chosen or begun with it is forgotten.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

bool IsGone(const Item& item);  // the tables don't know it any more

class GoneContentAside {
 public:
  explicit GoneContentAside(Player& player);  // takes it from him
  void ReturnTo(Player& player) const;

 private:
  Player _aside;  // has only what was taken
};
inline void DropGoneContent(Player& player) { GoneContentAside{player}; }  // for good

}  // namespace velden::sandbox
