// How much of an item the player may hold. What is bought must fit; what comes otherwise goes on to the present box.
#pragma once
#include <cstdint>

namespace velden {

class String;
enum class EnumItemType : std::int32_t;

constexpr std::uint32_t NoHoldingLimit = UINT32_MAX;
std::uint32_t HoldingLimit(EnumItemType type, const String& id);  // accessories: their pouch has the limit

}  // namespace velden
