// Where a quest stands in the lists, and which campaigns it is in. Null: nowhere.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestInfo;
enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
struct QuestCategoryInfo;
struct QuestNodeInfo;

// Formerly in VeldenManager.
struct QuestLookups {
  // quests and campaigns; null: none
  static List<Ref<QuestCategoryInfo>> GetCategoryList(EnumQuestListTabType tab);
  static bool IsDailyQuestRemainCount();
  static bool IsEventQuestRemainCount();
  static bool IsChallengeQuestRemainCount();
  static String GetNodeIdFromMaster(EnumQuestCategory category, const String& questId);
  static Ref<QuestCategoryInfo> GetCategoryInfoFromNodeId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                          const String& nodeId, bool isOpenCheck);
  static Ref<QuestCategoryInfo> GetCategoryInfoFromNodeGroupId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                               const String& nodeGroupId, bool isOpenCheck);
  static Ref<QuestNodeInfo> GetQuestNodeInfoFromNodeId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                       const String& nodeId, bool isOpenCheck);
  static Ref<CommonQuestInfo> GetQuestInfoFromNodeIdQuestId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                            const String& nodeId, const String& questId);
  static EnumQuestListTabType GetTabTypeFromNodeId(EnumQuestCategory category, const String& nodeId);
  static bool IsCampaignQuestAddCount(const Ref<QuestNodeInfo>& nodeInfo);
  static bool IsCampaignQuestStamina(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);
  static bool IsCampaignQuestStamina(EnumQuestCategory category, const String& nodeGroupId, const String& nodeId,
                                     const String& questId);
  static bool IsCampaignQuestProficiencyExp(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);
};

}  // namespace velden
