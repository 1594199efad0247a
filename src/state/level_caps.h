// The highest levels that the tables know.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

// Formerly in VeldenManager.
struct LevelCaps {
  static std::uint32_t GetRiderMaxLevel();
  static std::uint32_t GetRiderMaxTrust();
  static std::uint32_t GetTavrinMaxLevel();
  static std::uint32_t GetTavrinMaxProficiency();
  static std::uint32_t GetCityBlessMaxLevel();
  static std::uint32_t GetAccessoryMaxLevel();
};

}  // namespace velden
