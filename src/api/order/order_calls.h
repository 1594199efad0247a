// The records of the calls of quest orders, with the servers' developer calls.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;

struct CommonQuestOrder {
  std::uint32_t OrderType{};  // EnumOrderType
  std::uint32_t RequestType{};
  std::uint32_t RewardType{};
  std::uint32_t ClearCount{};
  std::uint32_t ClearGoal{};
  String TargetQuest;
  std::uint32_t TargetQuestCategory{};  // EnumQuestCategory
  bool IsReceived{};
  std::uint32_t RandomRewardRate{};  // this and the next two: per 10,000
  std::uint32_t ProficiencyRate{};
  std::uint32_t KurelRate{};
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct InputOrderList {
  static constexpr auto Endpoint = "order/list";
  static constexpr bool HasNoBody = true;
};
struct OutputOrderList {
  Array<Ref<CommonQuestOrder>> OrdersArray;
  std::uint32_t Difficulty{};  // EnumOrderDifficulty
};

struct InputOrderReceive {
  static constexpr auto Endpoint = "order/recieve";
  String QuestId;
};
struct OutputOrderReceive {
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct InputOrderDifficulty {
  static constexpr auto Endpoint = "order/difficulty";
  std::uint32_t Difficulty{};  // for the next set of orders
};
struct OutputOrderDifficulty {};

struct InputOrderDebugJustBefore {
  static constexpr auto Endpoint = "order/debug/just_before";
};
struct OutputOrderDebugJustBefore {};

struct InputOrderDebugResetQuests {
  static constexpr auto Endpoint = "order/debug/reset_quests";
};
struct OutputOrderDebugResetQuests {};

struct CommonDebugOrderQuest {
  String QuestId;
  std::uint32_t QuestCategory{};
};

struct InputOrderDebugSelectQuest {
  static constexpr auto Endpoint = "order/debug/select_quest";
  Array<Ref<CommonDebugOrderQuest>> QuestListArray;
};
struct OutputOrderDebugSelectQuest {
  Array<Ref<CommonDebugOrderQuest>> OrderedArray;
  Array<Ref<CommonDebugOrderQuest>> SkippedArray;
};

}  // namespace velden
