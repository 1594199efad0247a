// What a battle brings.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;

struct CommonQuestRewardListContent {
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  bool IsSpecial{};
  std::uint32_t Value{};
};

struct CommonQuestTavrinProficiencyInfo {
  String MasterTavrinCategoryId;
  std::uint32_t TavrinCount{};
  std::uint32_t BeforeExp{};
  std::uint32_t BeforeLevel{};
  std::uint32_t AfterExp{};
  std::uint32_t AfterLevel{};
  std::uint32_t OrderEffect{};
  std::uint32_t CampaignEffect{};
  std::uint32_t SpecialPassEffect{};
  std::uint32_t OrderRemainNum{};
};

struct CommonBattleArenaRankingNormaRewardContent {
  std::uint32_t Score{};
  Array<Ref<CommonAllItem>> RewardListArray;
};

}  // namespace velden
