// Quest campaigns: more plays, less stamina, more proficiency.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonCampaignExtraPlays;
struct CommonCampaignProficiency;
struct CommonCampaignStamina;

// What a campaign's TargetId names.
VELDEN_ENUM(EnumCampaignQuestTargetIdType, NONE, ALL_QUEST, SINGLE_QUEST, QUEST_NODE, QUEST_NODE_GROUP, MAX)

struct InputCampaignList {
  static constexpr auto Endpoint = "campaign/list";
  static constexpr bool HasNoBody = true;
};
struct OutputCampaignList {
  Array<Ref<CommonCampaignExtraPlays>> ExtraPlaysArray;
  Array<Ref<CommonCampaignStamina>> StaminaCampaignsArray;
  Array<Ref<CommonCampaignProficiency>> ProficiencyCampaignsArray;
};

struct CommonCampaignExtraPlays {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint32_t Value{};
  std::uint64_t Start{};
  std::uint64_t End{};
};

struct CommonCampaignStamina {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint64_t Start{};
  std::uint64_t End{};
};

struct CommonCampaignProficiency {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint32_t Value{};
  std::uint64_t Start{};
  std::uint64_t End{};
};

}  // namespace velden
