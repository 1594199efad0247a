// Quest campaigns: more plays, less stamina, more proficiency.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonCampaignQuestCountAdd;
struct CommonCampaignQuestProficiencyExp;
struct CommonCampaignQuestStamina;

// What a campaign's TargetId names.
VELDEN_ENUM(EnumCampaignQuestTargetIdType, NONE, ALL_QUEST, SINGLE_QUEST, QUEST_NODE, QUEST_NODE_GROUP, MAX)

struct InputCampaignList {
  static constexpr auto Endpoint = "campaign/list";
  static constexpr bool IsBare = true;
};
struct OutputCampaignList {
  Array<Ref<CommonCampaignQuestCountAdd>> QuestCountAddListArray;
  Array<Ref<CommonCampaignQuestStamina>> QuestStaminaListArray;
  Array<Ref<CommonCampaignQuestProficiencyExp>> QuestProficiencyExpListArray;
};

struct CommonCampaignQuestCountAdd {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint32_t Value{};
  std::uint64_t Start{};
  std::uint64_t End{};
};

struct CommonCampaignQuestStamina {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint64_t Start{};
  std::uint64_t End{};
};

struct CommonCampaignQuestProficiencyExp {
  std::uint32_t TargetIdType{};
  std::uint32_t QuestCategory{};
  String TargetId;
  std::uint32_t Value{};
  std::uint64_t Start{};
  std::uint64_t End{};
};

}  // namespace velden
