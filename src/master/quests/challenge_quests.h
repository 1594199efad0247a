// Challenge quests, in nodes and groups of nodes.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBackground;
struct MasterBattleBlockSet;
struct MasterGacha;
struct MasterGameMissionLimitedTerm;
struct MasterItemBuildupAdd;
struct MasterItemQuestTicket;
struct MasterQuestChallengeMission;
struct MasterQuestChallengeMissionReward;
struct MasterQuestChallengeNode;
struct MasterQuestChallengeNodeGroup;
struct MasterQuestChallengeRewardAddDrop;
struct MasterQuestChallengeRewardFix;
struct MasterQuestChallengeRewardRandomGroup;
struct MasterQuestCommonCollabo;
struct MasterQuestCommonLoseCondition;
struct MasterQuestCommonOpenCondition;
struct MasterQuestCommonReleaseCondition;
struct MasterQuestCommonStartCondition;
struct MasterQuestCommonStartEndTime;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

struct MasterQuestChallengeNodeGroupRecord {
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
struct MasterQuestChallengeNodeGroup : Table<MasterQuestChallengeNodeGroup, &MasterQuestChallengeNodeGroupRecord::Id> {
};

struct MasterQuestChallengeNodeRecord {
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
  MasterQuestChallengeNodeGroup& MasterQuestNodeGroupIdTable() const {
    return TableOf<MasterQuestChallengeNodeGroup>();
  }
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
struct MasterQuestChallengeNode : Table<MasterQuestChallengeNode, &MasterQuestChallengeNodeRecord::Id> {};

struct MasterQuestChallengeQuestRecord {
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
  MasterQuestChallengeNode& MasterQuestNodeIdTable() const { return TableOf<MasterQuestChallengeNode>(); }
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
  MasterQuestChallengeRewardFix& MasterRewardFirstClearIdTable() const {
    return TableOf<MasterQuestChallengeRewardFix>();
  }
  MasterQuestChallengeRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestChallengeRewardRandomGroup>();
  }
  MasterQuestChallengeRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestChallengeRewardRandomGroup>();
  }
  MasterQuestChallengeRewardAddDrop& MasterAddDropRewardIdTable() const {
    return TableOf<MasterQuestChallengeRewardAddDrop>();
  }
  MasterQuestChallengeMission& MasterQuestMissionId1Table() const { return TableOf<MasterQuestChallengeMission>(); }
  MasterQuestChallengeMission& MasterQuestMissionId2Table() const { return TableOf<MasterQuestChallengeMission>(); }
  MasterQuestChallengeMission& MasterQuestMissionId3Table() const { return TableOf<MasterQuestChallengeMission>(); }
  MasterQuestChallengeMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestChallengeMissionReward>();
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
struct MasterQuestChallengeQuest : Table<MasterQuestChallengeQuest, &MasterQuestChallengeQuestRecord::Id> {};

}  // namespace velden
