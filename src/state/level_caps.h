// The highest levels there are: for riders, among those that the player owns; for all else, in the tables.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LevelCaps {
  static std::uint32_t MaxLevelOfOwnedRiders();
  static std::uint32_t MaxTrustOfOwnedRiders();
  static std::uint32_t MaxTavrinLevel();
  static std::uint32_t MaxTavrinProficiency();
  static std::uint32_t MaxCityBlessRank();
  static std::uint32_t MaxAccessoryLevel();
};

}  // namespace velden
