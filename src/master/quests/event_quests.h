// Event quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Event)

struct MasterEventPoint;

using MasterQuestEventNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestEventNodeGroup : Table<MasterQuestEventNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner, LargeQuestBanner};
};

using MasterQuestEventNodeRecord = QuestNodeRecord<MasterQuestEventNodeGroup>;
struct MasterQuestEventNode : Table<MasterQuestEventNode, &MasterQuestEventNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner, LargeQuestBanner};
};

struct MasterQuestEventQuestRecord {
  String MasterQuestNodeId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};        // EnumQuestType
  std::uint32_t QuestDifficulty{};  // EnumQuestDifficulty
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  String MasterItemQuestTicketId;
  std::uint32_t QuestTicketCost{};
  String MasterQuestScenarioId;
  String MasterQuestCommonStartConditionId;
  String MasterQuestCommonLoseConditionId;
  String MasterBattleBlockSetId;
  String MasterQuestRuleSetId;
  std::uint32_t KurelRewardAmount{};
  String MasterRewardFirstClearId;
  String MasterRewardRandomGroupId1;
  String MasterRewardRandomGroupId2;
  String MasterAddDropRewardId;
  String MasterQuestMissionId1;
  String MasterQuestMissionId2;
  String MasterQuestMissionId3;
  String MasterQuestMissionRewardId;
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  String ReleaseConditionPointId;  // an event point; the server locks the quest until the player has so many
  std::uint32_t ReleaseConditionPointValue{};
  MasterItemQuestTicket& MasterItemQuestTicketIdTable() const { return TableOf<MasterItemQuestTicket>(); }
  MasterEventPoint& ReleaseConditionPointIdTable() const { return TableOf<MasterEventPoint>(); }
  VELDEN_NODE_QUEST_RELATIONS(Event)
};
struct MasterQuestEventQuest : Table<MasterQuestEventQuest, &MasterQuestEventQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
