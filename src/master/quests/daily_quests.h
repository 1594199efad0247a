// Daily quests, in nodes and groups of nodes.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBackground;
struct MasterBattleBlockSet;
struct MasterGacha;
struct MasterGameMissionLimitedTerm;
struct MasterItemBuildupAdd;
struct MasterItemQuestTicket;
struct MasterQuestCommonCollabo;
struct MasterQuestCommonLoseCondition;
struct MasterQuestCommonOpenCondition;
struct MasterQuestCommonReleaseCondition;
struct MasterQuestCommonStartCondition;
struct MasterQuestCommonStartEndTime;
struct MasterQuestDailyMission;
struct MasterQuestDailyMissionReward;
struct MasterQuestDailyNode;
struct MasterQuestDailyNodeGroup;
struct MasterQuestDailyRewardAddDrop;
struct MasterQuestDailyRewardFix;
struct MasterQuestDailyRewardRandomGroup;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

struct MasterQuestDailyNodeGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t QuestNodeGroupType{};
  String MasterQuestCommonReleaseConditionId;
  String ResourcePath;
  String DestinationMissionLimitedTermId;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterGameMissionLimitedTerm& DestinationMissionLimitedTermIdTable() const {
    return TableOf<MasterGameMissionLimitedTerm>();
  }
};
struct MasterQuestDailyNodeGroup : Table<MasterQuestDailyNodeGroup, &MasterQuestDailyNodeGroupRecord::Id> {};

struct MasterQuestDailyNodeRecord {
  String MasterQuestNodeGroupId;
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t IsPlayCount{};
  std::uint32_t WeekdayType{};
  String MasterQuestCommonOpenConditionId;
  std::uint32_t AddOrbEnable{};
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};
  String NodeCharacterId;
  String NodeBackground;
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestDailyNodeGroup& MasterQuestNodeGroupIdTable() const { return TableOf<MasterQuestDailyNodeGroup>(); }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterItemBuildupAdd& TargetBuildupItemIdTable() const { return TableOf<MasterItemBuildupAdd>(); }
  MasterGacha& GachaIdTable() const { return TableOf<MasterGacha>(); }
  MasterBattleBackground& NodeBackgroundTable() const { return TableOf<MasterBattleBackground>(); }
};
struct MasterQuestDailyNode : Table<MasterQuestDailyNode, &MasterQuestDailyNodeRecord::Id> {};

struct MasterQuestDailyQuestRecord {
  String MasterQuestNodeId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};
  std::uint32_t QuestDifficulty{};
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
  MasterQuestDailyNode& MasterQuestNodeIdTable() const { return TableOf<MasterQuestDailyNode>(); }
  MasterItemQuestTicket& MasterItemQuestTicketIdTable() const { return TableOf<MasterItemQuestTicket>(); }
  MasterQuestScenario& MasterQuestScenarioIdTable() const { return TableOf<MasterQuestScenario>(); }
  MasterQuestCommonStartCondition& MasterQuestCommonStartConditionIdTable() const {
    return TableOf<MasterQuestCommonStartCondition>();
  }
  MasterQuestCommonLoseCondition& MasterQuestCommonLoseConditionIdTable() const {
    return TableOf<MasterQuestCommonLoseCondition>();
  }
  MasterBattleBlockSet& MasterBattleBlockSetIdTable() const { return TableOf<MasterBattleBlockSet>(); }
  MasterQuestRuleSet& MasterQuestRuleSetIdTable() const { return TableOf<MasterQuestRuleSet>(); }
  MasterQuestDailyRewardFix& MasterRewardFirstClearIdTable() const { return TableOf<MasterQuestDailyRewardFix>(); }
  MasterQuestDailyRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestDailyRewardRandomGroup>();
  }
  MasterQuestDailyRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestDailyRewardRandomGroup>();
  }
  MasterQuestDailyRewardAddDrop& MasterAddDropRewardIdTable() const { return TableOf<MasterQuestDailyRewardAddDrop>(); }
  MasterQuestDailyMission& MasterQuestMissionId1Table() const { return TableOf<MasterQuestDailyMission>(); }
  MasterQuestDailyMission& MasterQuestMissionId2Table() const { return TableOf<MasterQuestDailyMission>(); }
  MasterQuestDailyMission& MasterQuestMissionId3Table() const { return TableOf<MasterQuestDailyMission>(); }
  MasterQuestDailyMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestDailyMissionReward>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterQuestCommonStartEndTime& MasterQuestCommonStartEndTimeIdTable() const {
    return TableOf<MasterQuestCommonStartEndTime>();
  }
  MasterQuestCommonCollabo& MasterQuestCommonCollaboIdTable() const { return TableOf<MasterQuestCommonCollabo>(); }
};
struct MasterQuestDailyQuest : Table<MasterQuestDailyQuest, &MasterQuestDailyQuestRecord::Id> {};

}  // namespace velden
