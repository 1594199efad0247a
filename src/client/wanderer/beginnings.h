// Which player the wanderer is with a seed, and what leads him to screens that nobody meets by chance.
#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct Errand {
  std::string_view screen;            // as in ScreenList; once it has been seen, the errand is done
  std::vector<std::string_view> way;  // parts of the names of the controls that lead there, in their order
};
struct Beginning {
  std::function<SandboxPlayer()> player;  // none: a new one, on a new device
  std::vector<Errand> errands;
};
const Beginning& BeginningOf(std::uint32_t seed);

}  // namespace velden
