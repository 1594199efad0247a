// How much of an item the player may hold.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

// How many more of it fit: into its holding limit, or the accessories' pouch. Riders and emblems always fit.
std::uint32_t RoomFor(const Player& player, EnumItemType type, const String& id);

}  // namespace velden::sandbox
