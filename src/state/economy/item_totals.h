// All orbs or zuve points that the player holds. Their ids only tell which pool they lie in.
#pragma once
#include <cstdint>

namespace velden {

enum class EnumItemType : std::int32_t;

std::uint32_t HeldInTotal(EnumItemType type);

}  // namespace velden
