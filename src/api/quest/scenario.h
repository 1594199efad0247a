// The start and end of a quest that is a story scene.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonQuestRewardListContent;
struct CommonQuestScenarioRewardInfo;
struct CommonQuestShopReleaseCatalog;

struct InputQuestScenarioStart {
  static constexpr auto Endpoint = "quest/scenario/start";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
};
struct OutputQuestScenarioStart {
  std::uint32_t IsOk{};
};

struct InputQuestScenarioEnd {
  static constexpr auto Endpoint = "quest/scenario/end";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t IsAuto{};
  std::uint32_t IsSkip{};
};
struct OutputQuestScenarioEnd {
  Ref<CommonQuestScenarioRewardInfo> RewardInfo;
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
};

struct CommonQuestScenarioRewardInfo {
  Array<Ref<CommonQuestRewardListContent>> RewardFirstListArray;
};

}  // namespace velden
