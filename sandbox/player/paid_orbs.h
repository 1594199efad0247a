// Taking orbs. Paid ones expire; the oldest are spent first, so those that the player holds are the last that came.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint64_t PaidOrbsLifetime = 180 * Day;

void TakeOrbs(Player& player, const Item& orbs);  // gives no zuve points: prices are paid with PayAndEarnZuve
void ExpirePaidOrbs(Player& player);              // once a day

}  // namespace velden::sandbox
