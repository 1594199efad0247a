// What a player has that the tables no longer know. Rules can't reckon with it, so it waits aside while one works, and
// is there again should its row come back.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

class WhatHasGone {
 public:
  explicit WhatHasGone(Player& player);  // takes it
  void Return(Player& player) const;

 private:
  Player _had;  // only the lists that are taken from
};

}  // namespace velden::sandbox
