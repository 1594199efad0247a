// The records of the calls of quest orders, with the servers' developer calls.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;

struct OutputOrderList_OrdersClass {
  std::uint32_t OrderType{};  // EnumOrderType
  std::uint32_t RequestType{};
  std::uint32_t RewardType{};
  std::uint32_t ClearNum{};
  std::uint32_t TargetClearNum{};
  String TargetQuest;
  std::uint32_t TargetQuestCategory{};  // EnumQuestCategory
  bool IsReceived{};
  std::uint32_t RandomRewardRate{};  // per 10,000, as the next two
  std::uint32_t ProficiencyRate{};
  std::uint32_t KurelRate{};
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct InputOrderList {
  static constexpr auto Endpoint = "order/list";
  static constexpr bool IsBare = true;
};
struct OutputOrderList {
  using OrdersClass = OutputOrderList_OrdersClass;
  Array<Ref<OutputOrderList_OrdersClass>> OrdersArray;
  std::uint32_t Difficulty{};  // EnumOrderDifficulty
};

struct InputOrderRecieve {
  static constexpr auto Endpoint = "order/recieve";
  String QuestId;
};
struct OutputOrderRecieve {
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct InputOrderDifficulty {
  static constexpr auto Endpoint = "order/difficulty";
  std::uint32_t Difficulty{};  // of the next set of orders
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

struct InputOrderDebugSelectQuest_QuestListClass {
  String QuestId;
  std::uint32_t QuestCategory{};
};

struct OutputOrderDebugSelectQuest_SuccessedClass {
  String QuestId;
  std::uint32_t QuestCategory{};
};

struct OutputOrderDebugSelectQuest_SkipedClass {
  String QuestId;
  std::uint32_t QuestCategory{};
};

struct InputOrderDebugSelectQuest {
  static constexpr auto Endpoint = "order/debug/select_quest";
  using QuestListClass = InputOrderDebugSelectQuest_QuestListClass;
  Array<Ref<InputOrderDebugSelectQuest_QuestListClass>> QuestListArray;
};
struct OutputOrderDebugSelectQuest {
  using SuccessedClass = OutputOrderDebugSelectQuest_SuccessedClass;
  using SkipedClass = OutputOrderDebugSelectQuest_SkipedClass;
  Array<Ref<OutputOrderDebugSelectQuest_SuccessedClass>> SuccessedArray;
  Array<Ref<OutputOrderDebugSelectQuest_SkipedClass>> SkipedArray;
};

}  // namespace velden
