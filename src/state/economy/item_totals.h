// All orbs or zuve points that the player holds, in all their pools. An id stands for one pool.
#pragma once
#include <cstdint>

namespace velden {

enum class EnumItemType : std::int32_t;

std::uint32_t HeldInTotal(EnumItemType type);

}  // namespace velden
