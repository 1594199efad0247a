// Where a quest is in the lists, and which campaigns cover it. Null: it isn't there.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestInfo;
enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
struct QuestListEntry;
struct QuestNodeInfo;

struct QuestLookups {
  static List<Ref<QuestListEntry>> EntriesOf(EnumQuestListTabType tab);
  static bool HasDailyPlaysLeft();
  static bool HasEventPlaysLeft();
  static bool HasChallengePlaysLeft();
  static String NodeOfQuest(EnumQuestCategory category, const String& questId);
  static Ref<QuestListEntry> FindEntry(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId,
                                       bool onlyOpen);
  static Ref<QuestListEntry> FindGroup(EnumQuestListTabType tab, const String& nodeGroupId, bool onlyOpen);
  static Ref<QuestNodeInfo> FindListedNode(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId,
                                           bool onlyOpen);
  static Ref<CommonQuestInfo> FindQuest(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId,
                                        const String& questId);
  static EnumQuestListTabType TabOfNode(EnumQuestCategory category, const String& nodeId);
  static bool HasExtraPlaysCampaign(const Ref<QuestNodeInfo>& nodeInfo);
  static bool HasStaminaCampaign(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);
  static bool HasStaminaCampaign(EnumQuestCategory category, const String& nodeGroupId, const String& nodeId,
                                 const String& questId);
  static bool HasProficiencyCampaign(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);
};

}  // namespace velden
