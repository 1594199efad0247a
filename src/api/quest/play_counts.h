// Buying more plays of a node, and the player's ration of skips.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputQuestBuildupAdd {
  static constexpr auto Endpoint = "quest/buildup/add";
  std::uint32_t QuestCategory{};
  String NodeId;
  std::uint32_t Count{};
  bool PaysWithItems{};  // else with orbs
};
struct OutputQuestBuildupAdd {};

struct InputQuestSkipInfo {
  static constexpr auto Endpoint = "quest/skip_info";
  static constexpr bool HasNoBody = true;
};
struct OutputQuestSkipInfo {
  std::uint32_t SkipCount{};
  std::uint32_t MaxSkipCount{};
  bool IsUnlimited{};
  std::uint64_t UnlimitedUntil{};  // Unix seconds
};

}  // namespace velden
