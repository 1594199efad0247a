// Zuve points, which every orb that is spent brings.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Takes the price, and gives as many points for its orbs as the screens have promised.
void PayAndEarnZuve(Player& player, const Items& price);
// A price in zuve points, less the discount of the player's special passes.
std::uint32_t DiscountedZuvePrice(const Player& player, std::uint32_t points);

// Limited points are held by the season in which they were sent, whose id they get. Other gifts stay as they are.
Item MoveToSeasonPool(Item gift);
void ExpireZuvePoints(Player& player);  // once a day

}  // namespace velden::sandbox
