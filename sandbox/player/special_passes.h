// What the player's special passes give.
#pragma once
#include "api/home/home.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

CommonSpecialPassEffects SpecialPassEffectsOf(const Player& player);  // of active passes, added to what everybody has
void SendSpecialPassPresents(Player& player);                         // once a day

std::uint32_t ExtraAtRate(std::uint32_t amount, std::uint32_t rate);  // what a rate per 10,000 adds, rounded up

}  // namespace velden::sandbox
