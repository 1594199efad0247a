// Taking orbs. Paid ones expire. The oldest are spent first, so the player always holds the newest.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint64_t PaidOrbsLifetime = 180 * Day;

void TakeOrbs(Player& player, const Item& orbs);  // earns no zuve points: to pay a price, call PayAndEarnZuve
void ExpirePaidOrbs(Player& player);              // once a day

}  // namespace velden::sandbox
