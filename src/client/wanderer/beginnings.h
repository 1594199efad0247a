// Whom a seed walks as, and what leads him to screens that nobody meets by chance.
#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct Beginning {
  std::function<SandboxPlayer()> player;  // none: a new one, on a new device
  std::vector<std::string_view> leads;    // controls that he often takes wherever he meets them
};
const Beginning& BeginningOf(std::uint32_t seed);

}  // namespace velden
