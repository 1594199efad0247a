// Quests of the disaster event.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(DodevoDidivaDisaster)

struct MasterQuestDodevoDidivaDisasterQuest;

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
  std::uint32_t AddOrbEnable{};  // EnumBooleanList
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  String DestinationMissionLimitedTermId;
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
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
  MasterGameMissionLimitedTerm& DestinationMissionLimitedTermIdTable() const {
    return TableOf<MasterGameMissionLimitedTerm>();
  }
  VELDEN_QUEST_NODE_RELATIONS()
};
struct MasterQuestDodevoDidivaDisasterNode
    : Table<MasterQuestDodevoDidivaDisasterNode, &MasterQuestDodevoDidivaDisasterNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner};
};

struct MasterQuestDodevoDidivaDisasterQuestRecord {  // its difficulty counts as NORMAL
  String MasterQuestNodeId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};  // EnumQuestType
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
  MasterItemQuestTicket& MasterItemQuestTicketIdTable() const { return TableOf<MasterItemQuestTicket>(); }
  MasterQuestDodevoDidivaDisasterQuest& AfterPlayQuestIdTable() const {
    return TableOf<MasterQuestDodevoDidivaDisasterQuest>();
  }
  VELDEN_NODE_QUEST_RELATIONS(DodevoDidivaDisaster)
};
struct MasterQuestDodevoDidivaDisasterQuest
    : Table<MasterQuestDodevoDidivaDisasterQuest, &MasterQuestDodevoDidivaDisasterQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
