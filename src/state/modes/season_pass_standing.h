// How far the player is in the arena's season pass.
#pragma once
#include "basics/id.h"
#include "engine/values/string.h"

namespace velden {

struct SeasonPassStanding {
  String SeasonPassId;  // null until one is asked for; NoId: the tournament has none
  std::uint32_t Level{};
  std::uint32_t Exp{};  // within the level
  bool IsPremium{};
};

}  // namespace velden
