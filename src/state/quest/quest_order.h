// An order: clear a quest a number of times for a reward. The player's are
// VeldenManager::state->quests->questOrderList.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/progress.h"

namespace velden {

struct CommonAllItem;
struct CommonQuestInfo;

VELDEN_ENUM(EnumQuestOrderDifficulty, NONE, EASY, NORMAL, HARD)

struct QuestOrder {
  VELDEN_ENUM_IN(EnumOrderQuestCategory, NONE, MAIN, EXTRA, EVENT)
  VELDEN_ENUM_IN(EnumOrderType, NONE, EVENT, NOT_CLEAR, MODERATE, CHALLENGE, COMPLETE)
  VELDEN_ENUM_IN(EnumQuestOrderJumpSceneType, NONE, TARGET_QUEST, QUEST_BATTLE_ARENA, QUEST_DRAGON_HEAVEN_DISASTER,
                 MAX = 5)

  struct QuestInfo {  // its quest, as the list of orders shows it
    std::uint32_t difficulty{};
    String chapterId = "";  // outside the story: the node
    String displayQuestName = "";
    EnumOrderQuestCategory questCategory{};
    std::uint32_t questType{};
    std::uint32_t recommendedCombatPower{};
    std::uint32_t staminaCost{};
    String conditionId = "";
    String nodeId = "";
    String displayNodeName = "";
    Ref<CommonQuestInfo> commonQuestInfo;  // null: the quest lists don't have it
  };

  std::uint32_t orderType{};  // EnumOrderType
  std::uint32_t requestType{};
  std::uint32_t rewardType{};
  std::uint32_t clearNum{};
  std::uint32_t targetClearNum{};
  std::uint32_t questCategory{};  // EnumQuestCategory
  String questId = "";
  bool isReceived{};
  std::uint32_t dropBonusRate{};  // per 10,000, like the next two
  std::uint32_t proficiencyRate{};
  std::uint32_t kurelRate{};
  std::uint32_t orderIndex{};  // from 1; 0 for the order to complete all others
  List<Ref<CommonAllItem>> itemList = List<Ref<CommonAllItem>>::Empty();

  Progress Clears() const { return {clearNum, targetClearNum}; }
  bool IsClear() const { return Clears().IsDone(); }
  bool IsCompleteOrder() const { return orderType == static_cast<std::uint32_t>(EnumOrderType::COMPLETE); }

  static Ref<QuestOrder> FindOrder(const String& questId, std::uint32_t category);  // null: none
  // Also true if there is no order for it.
  static bool HasNoOpenOrder(const String& questId, std::uint32_t category);
  static std::uint32_t OrderCount();
  static std::uint32_t CountNotReceived();
  static std::uint32_t CountReceivable();
  static void WriteToLog();
};

}  // namespace velden
