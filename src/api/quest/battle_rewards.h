// What a battle brings.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonQuestRewardListContent;

struct CommonQuestRewardInfo {
  std::uint32_t KurelAmount{};
  std::uint32_t OrderKurelAmount{};
  std::uint32_t SpecialPassKurelAmount{};
  std::uint32_t ExpAmount{};
  Array<Ref<CommonQuestRewardListContent>> RewardFirstListArray;
  bool IsConvertedFirstReward{};
  Array<Ref<CommonQuestRewardListContent>> RewardRandomListArray;
  Array<Ref<CommonQuestRewardListContent>> RewardAdditionalListArray;
  Array<Ref<CommonQuestRewardListContent>> OrderRewardRandomListArray;
  Array<Ref<CommonQuestRewardListContent>> OrderRewardAdditionalListArray;
  Array<Ref<CommonQuestRewardListContent>> SpecialPassRewardRandomListArray;
  Array<Ref<CommonQuestRewardListContent>> SpecialPassRewardAdditionalListArray;
  Array<Ref<CommonQuestRewardListContent>> EnemyDefeatRewardListArray;
};

struct CommonQuestRewardListContent {
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  bool IsSpecial{};       // an event's effect has increased the amount
  std::uint32_t Value{};  // the rate of that increase
};

struct CommonQuestTavrinProficiencyInfo {
  String MasterTavrinCategoryId;
  std::uint32_t TavrinCount{};
  std::uint32_t BeforeExp{};
  std::uint32_t BeforeLevel{};
  std::uint32_t AfterExp{};
  std::uint32_t AfterLevel{};
  std::uint32_t OrderEffect{};  // this and the next two: a rate, per 10,000
  std::uint32_t CampaignEffect{};
  std::uint32_t SpecialPassEffect{};
  std::uint32_t OrderRemainNum{};  // plays that the order still needed, including this one; 0: none
};

struct CommonBattleArenaScoreReward {
  std::uint32_t Score{};
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct CommonQuestPlayerBefore {
  std::uint32_t BeforeLevel{};
  std::uint32_t BeforeStaminaAmount{};
  std::uint32_t BeforeMaxStaminaAmount{};
  std::uint32_t BeforeExp{};
};

struct CommonQuestShopReleaseCatalog {
  std::uint32_t ShopCategory{};
  String ShopId;
  String CatalogId;
};

}  // namespace velden
