// Zuve points, which the player earns for every orb that he spends.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Takes the price, and gives the points that the screens have promised for its orbs.
void PayAndEarnZuve(Player& player, const Items& price);
// A price in zuve points, less the discount of the player's special passes.
std::uint32_t DiscountedZuvePrice(const Player& player, std::uint32_t points);

// Limited points get the id of the season in which they were sent. Other gifts stay as they are.
Item MoveToSeasonPool(Item gift);
void ExpireZuvePoints(Player& player);  // once a day

}  // namespace velden::sandbox
