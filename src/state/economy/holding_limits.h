// How much of an item the player may hold. A purchase must fit; whatever else doesn't fit goes to the present box.
#pragma once
#include <cstdint>

namespace velden {

class String;
enum class EnumItemType : std::int32_t;

constexpr std::uint32_t NoHoldingLimit = UINT32_MAX;
std::uint32_t HoldingLimit(EnumItemType type, const String& id);  // accessories: their pouch has the limit

}  // namespace velden
