// Quests of the disaster event.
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
struct MasterQuestDodevoDidivaDisasterMission;
struct MasterQuestDodevoDidivaDisasterMissionReward;
struct MasterQuestDodevoDidivaDisasterNode;
struct MasterQuestDodevoDidivaDisasterQuest;
struct MasterQuestDodevoDidivaDisasterRewardAddDrop;
struct MasterQuestDodevoDidivaDisasterRewardFix;
struct MasterQuestDodevoDidivaDisasterRewardRandomGroup;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

// Their files have an older name.
template <>
inline constexpr TableFileName NameOfTable<MasterQuestDodevoDidivaDisasterNode>{"MasterQuestDragonHeavenDisasterNode"};
template <>
inline constexpr TableFileName NameOfTable<MasterQuestDodevoDidivaDisasterQuest>{
    "MasterQuestDragonHeavenDisasterQuest"};

struct MasterQuestDodevoDidivaDisasterNodeRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t IsPlayCount{};
  std::uint32_t WeekdayType{};
  String MasterQuestCommonOpenConditionId;
  std::uint32_t PlayCountAddMax{};
  std::uint32_t PlayCountAddPrice{};
  std::uint32_t AddOrbEnable{};
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  String DestinationMissionLimitedTermId;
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
  String PreparePopImagePath1;
  String PreparePopImagePath2;
  String PreparePopImagePath3;
  String PreparePopImagePath4;
  String PreparePopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterItemBuildupAdd& TargetBuildupItemIdTable() const { return TableOf<MasterItemBuildupAdd>(); }
  MasterGacha& GachaIdTable() const { return TableOf<MasterGacha>(); }
  MasterGameMissionLimitedTerm& DestinationMissionLimitedTermIdTable() const {
    return TableOf<MasterGameMissionLimitedTerm>();
  }
  MasterBattleBackground& NodeBackgroundTable() const { return TableOf<MasterBattleBackground>(); }
};
struct MasterQuestDodevoDidivaDisasterNode
    : Table<MasterQuestDodevoDidivaDisasterNode, &MasterQuestDodevoDidivaDisasterNodeRecord::Id> {};

struct MasterQuestDodevoDidivaDisasterQuestRecord {
  String MasterQuestNodeId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};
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
  std::uint32_t RecomCombatPower{};
  String AfterPlayQuestId;
  std::uint32_t RecordSerialNo{};
  std::uint32_t IsPrepareEnable{};
  std::uint32_t DownMotionType{};
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  std::uint32_t RequireSubjugationRequestNum{};
  std::uint32_t IsFreePlay{};
  std::uint32_t TabType{};
  MasterQuestDodevoDidivaDisasterNode& MasterQuestNodeIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterNode>();
  }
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
  MasterQuestDodevoDidivaDisasterRewardFix& MasterRewardFirstClearIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterRewardFix>();
  }
  MasterQuestDodevoDidivaDisasterRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestDodevoDidivaDisasterRewardRandomGroup>();
  }
  MasterQuestDodevoDidivaDisasterRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestDodevoDidivaDisasterRewardRandomGroup>();
  }
  MasterQuestDodevoDidivaDisasterRewardAddDrop& MasterAddDropRewardIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterRewardAddDrop>();
  }
  MasterQuestDodevoDidivaDisasterMission& MasterQuestMissionId1Table() const {
    return TableOf<MasterQuestDodevoDidivaDisasterMission>();
  }
  MasterQuestDodevoDidivaDisasterMission& MasterQuestMissionId2Table() const {
    return TableOf<MasterQuestDodevoDidivaDisasterMission>();
  }
  MasterQuestDodevoDidivaDisasterMission& MasterQuestMissionId3Table() const {
    return TableOf<MasterQuestDodevoDidivaDisasterMission>();
  }
  MasterQuestDodevoDidivaDisasterMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterMissionReward>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterQuestDodevoDidivaDisasterQuest& AfterPlayQuestIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterQuest>();
  }
  MasterQuestCommonStartEndTime& MasterQuestCommonStartEndTimeIdTable() const {
    return TableOf<MasterQuestCommonStartEndTime>();
  }
  MasterQuestCommonCollabo& MasterQuestCommonCollaboIdTable() const { return TableOf<MasterQuestCommonCollabo>(); }
};
struct MasterQuestDodevoDidivaDisasterQuest
    : Table<MasterQuestDodevoDidivaDisasterQuest, &MasterQuestDodevoDidivaDisasterQuestRecord::Id> {};

}  // namespace velden
