// Which player the wanderer is with each seed, and the errands that lead him to screens that nobody finds by chance.
#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct Errand {
  std::string_view screen;            // as in ScreenList; once it has been seen, the errand is done
  std::vector<std::string_view> way;  // parts of the names of the controls that lead there, in order
};
struct Beginning {
  std::function<SandboxPlayer()> player;  // empty: a new player on a new device
  std::vector<Errand> errands;
};
const Beginning& BeginningOf(std::uint32_t seed);

}  // namespace velden
