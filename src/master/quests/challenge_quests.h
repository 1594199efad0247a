// Challenge quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Challenge)

using MasterQuestChallengeNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestChallengeNodeGroup : Table<MasterQuestChallengeNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner};
};

using MasterQuestChallengeNodeRecord = QuestNodeRecord<MasterQuestChallengeNodeGroup>;
struct MasterQuestChallengeNode : Table<MasterQuestChallengeNode, &MasterQuestChallengeNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner};
};

struct MasterQuestChallengeQuestRecord {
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
  MasterItemQuestTicket& MasterItemQuestTicketIdTable() const { return TableOf<MasterItemQuestTicket>(); }
  VELDEN_NODE_QUEST_RELATIONS(Challenge)
};
struct MasterQuestChallengeQuest : Table<MasterQuestChallengeQuest, &MasterQuestChallengeQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
