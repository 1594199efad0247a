// Commission quests, in nodes of a difficulty.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBlockSet;
struct MasterGacha;
struct MasterQuestCommissionDifficulty;
struct MasterQuestCommissionMission;
struct MasterQuestCommissionMissionReward;
struct MasterQuestCommissionNode;
struct MasterQuestCommissionRewardAddDrop;
struct MasterQuestCommissionRewardFix;
struct MasterQuestCommissionRewardRandomGroup;
struct MasterQuestCommissionStatement;
struct MasterQuestCommonCollabo;
struct MasterQuestCommonLoseCondition;
struct MasterQuestCommonOpenCondition;
struct MasterQuestCommonReleaseCondition;
struct MasterQuestCommonStartCondition;
struct MasterQuestCommonStartEndTime;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

struct MasterQuestCommissionDifficultyRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ReleaseConditionCategory{};
  String ReleaseConditionQuestId;
  std::uint32_t Start{};
};
struct MasterQuestCommissionDifficulty
    : Table<MasterQuestCommissionDifficulty, &MasterQuestCommissionDifficultyRecord::Id> {};

struct MasterQuestCommissionStatementRecord {
  String Id;
  String Statement;
};
struct MasterQuestCommissionStatement
    : Table<MasterQuestCommissionStatement, &MasterQuestCommissionStatementRecord::Id> {};

struct MasterQuestCommissionNodeRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  String MasterQuestCommissionDifficultyId;
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId;
  std::uint32_t Start{};
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  std::uint32_t ResetTiming{};
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestCommissionDifficulty& MasterQuestCommissionDifficultyIdTable() const {
    return TableOf<MasterQuestCommissionDifficulty>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterGacha& GachaIdTable() const { return TableOf<MasterGacha>(); }
};
struct MasterQuestCommissionNode : Table<MasterQuestCommissionNode, &MasterQuestCommissionNodeRecord::Id> {};

struct MasterQuestCommissionQuestRecord {
  String MasterQuestNodeId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};
  std::uint32_t QuestDifficulty{};
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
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
  String StatementId;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  MasterQuestCommissionNode& MasterQuestNodeIdTable() const { return TableOf<MasterQuestCommissionNode>(); }
  MasterQuestScenario& MasterQuestScenarioIdTable() const { return TableOf<MasterQuestScenario>(); }
  MasterQuestCommonStartCondition& MasterQuestCommonStartConditionIdTable() const {
    return TableOf<MasterQuestCommonStartCondition>();
  }
  MasterQuestCommonLoseCondition& MasterQuestCommonLoseConditionIdTable() const {
    return TableOf<MasterQuestCommonLoseCondition>();
  }
  MasterBattleBlockSet& MasterBattleBlockSetIdTable() const { return TableOf<MasterBattleBlockSet>(); }
  MasterQuestRuleSet& MasterQuestRuleSetIdTable() const { return TableOf<MasterQuestRuleSet>(); }
  MasterQuestCommissionRewardFix& MasterRewardFirstClearIdTable() const {
    return TableOf<MasterQuestCommissionRewardFix>();
  }
  MasterQuestCommissionRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestCommissionRewardRandomGroup>();
  }
  MasterQuestCommissionRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestCommissionRewardRandomGroup>();
  }
  MasterQuestCommissionRewardAddDrop& MasterAddDropRewardIdTable() const {
    return TableOf<MasterQuestCommissionRewardAddDrop>();
  }
  MasterQuestCommissionMission& MasterQuestMissionId1Table() const { return TableOf<MasterQuestCommissionMission>(); }
  MasterQuestCommissionMission& MasterQuestMissionId2Table() const { return TableOf<MasterQuestCommissionMission>(); }
  MasterQuestCommissionMission& MasterQuestMissionId3Table() const { return TableOf<MasterQuestCommissionMission>(); }
  MasterQuestCommissionMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestCommissionMissionReward>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterQuestCommissionStatement& StatementIdTable() const { return TableOf<MasterQuestCommissionStatement>(); }
  MasterQuestCommonStartEndTime& MasterQuestCommonStartEndTimeIdTable() const {
    return TableOf<MasterQuestCommonStartEndTime>();
  }
  MasterQuestCommonCollabo& MasterQuestCommonCollaboIdTable() const { return TableOf<MasterQuestCommonCollabo>(); }
};
struct MasterQuestCommissionQuest : Table<MasterQuestCommissionQuest, &MasterQuestCommissionQuestRecord::Id> {};

}  // namespace velden
