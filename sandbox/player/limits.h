// How much of an item the player may hold.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

// How many more the player can take before he reaches the item's holding limit, or the accessories' pouch is full.
// There is always room for riders and emblems.
std::uint32_t RoomFor(const Player& player, EnumItemType type, const String& id);

}  // namespace velden::sandbox
