// Zuve points, which every orb that is spent brings.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Takes the price, and gives the points that the screens have promised for its orbs.
void PayAndEarnZuve(Player& player, const Items& price);
std::uint32_t ZuvePriceFor(const Player& player, std::uint32_t points);  // after the discount of the player's passes

// Limited points lie in the pool of the season in which they were sent.
Item InSeasonsPool(Item gift);
void ExpireZuvePoints(Player& player);  // once a day

}  // namespace velden::sandbox
