// Event quests, in nodes and groups of nodes.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBackground;
struct MasterBattleBlockSet;
struct MasterEventPoint;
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
struct MasterQuestEventMission;
struct MasterQuestEventMissionReward;
struct MasterQuestEventNode;
struct MasterQuestEventNodeGroup;
struct MasterQuestEventRewardAddDrop;
struct MasterQuestEventRewardFix;
struct MasterQuestEventRewardRandomGroup;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

struct MasterQuestEventNodeGroupRecord {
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
struct MasterQuestEventNodeGroup : Table<MasterQuestEventNodeGroup, &MasterQuestEventNodeGroupRecord::Id> {};

struct MasterQuestEventNodeRecord {
  String MasterQuestNodeGroupId;
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t IsPlayCount{};
  std::uint32_t WeekdayType{};
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t AddOrbEnable{};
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
  MasterQuestEventNodeGroup& MasterQuestNodeGroupIdTable() const { return TableOf<MasterQuestEventNodeGroup>(); }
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
struct MasterQuestEventNode : Table<MasterQuestEventNode, &MasterQuestEventNodeRecord::Id> {};

struct MasterQuestEventQuestRecord {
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
  String ReleaseConditionPointId;
  std::uint32_t ReleaseConditionPointValue{};
  MasterQuestEventNode& MasterQuestNodeIdTable() const { return TableOf<MasterQuestEventNode>(); }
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
  MasterQuestEventRewardFix& MasterRewardFirstClearIdTable() const { return TableOf<MasterQuestEventRewardFix>(); }
  MasterQuestEventRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestEventRewardRandomGroup>();
  }
  MasterQuestEventRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestEventRewardRandomGroup>();
  }
  MasterQuestEventRewardAddDrop& MasterAddDropRewardIdTable() const { return TableOf<MasterQuestEventRewardAddDrop>(); }
  MasterQuestEventMission& MasterQuestMissionId1Table() const { return TableOf<MasterQuestEventMission>(); }
  MasterQuestEventMission& MasterQuestMissionId2Table() const { return TableOf<MasterQuestEventMission>(); }
  MasterQuestEventMission& MasterQuestMissionId3Table() const { return TableOf<MasterQuestEventMission>(); }
  MasterQuestEventMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestEventMissionReward>();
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
  MasterEventPoint& ReleaseConditionPointIdTable() const { return TableOf<MasterEventPoint>(); }
};
struct MasterQuestEventQuest : Table<MasterQuestEventQuest, &MasterQuestEventQuestRecord::Id> {};

}  // namespace velden
