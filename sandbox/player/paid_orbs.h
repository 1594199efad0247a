// Paid orbs expire. The oldest are spent first, so those that the player holds are the last ones that came.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint64_t PaidOrbsKeep = 180 * Day;

void ExpirePaidOrbs(Player& player);  // once a day

}  // namespace velden::sandbox
