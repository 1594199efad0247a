// What the player holds of a kind of item whose ids are only pools: orbs, zuve points.
#pragma once
#include <cstdint>

namespace velden {

enum class EnumItemType : std::int32_t;

std::uint32_t TotalOf(EnumItemType type);

}  // namespace velden
