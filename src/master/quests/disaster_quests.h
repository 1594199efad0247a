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
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  std::uint32_t PlayCountAddMax{};
  std::uint32_t PlayCountAddPrice{};
  std::uint32_t AddOrbEnable{};  // EnumBooleanList
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  VELDEN_LINK(TargetBuildupItemId, MasterItemBuildupAdd)
  std::uint32_t ShopCategoryId{};
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  VELDEN_LINK(DestinationMissionLimitedTermId, MasterGameMissionLimitedTerm)
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId;
  VELDEN_LINK(NodeBackground, MasterBattleBackground)
  String ResourcePath;
  VELDEN_QUEST_HELP_PAGES
  String PreparePopImagePath1;
  String PreparePopImagePath2;
  String PreparePopImagePath3;
  String PreparePopImagePath4;
  String PreparePopImagePath5;
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestDodevoDidivaDisasterNode
    : Table<MasterQuestDodevoDidivaDisasterNode, &MasterQuestDodevoDidivaDisasterNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner};
};

struct MasterQuestDodevoDidivaDisasterQuestRecord {  // its difficulty counts as NORMAL
  VELDEN_LINK(MasterQuestNodeId, MasterQuestDodevoDidivaDisasterNode)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};  // EnumQuestType
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  VELDEN_LINK(MasterItemQuestTicketId, MasterItemQuestTicket)
  std::uint32_t QuestTicketCost{};
  VELDEN_QUEST_CONTENT(DodevoDidivaDisaster)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  String ResourcePath;
  std::uint32_t RecomCombatPower{};
  VELDEN_LINK(AfterPlayQuestId, MasterQuestDodevoDidivaDisasterQuest)
  std::uint32_t RecordSerialNo{};
  std::uint32_t IsPrepareEnable{};
  std::uint32_t DownMotionType{};
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)
  std::uint32_t RequireSubjugationRequestNum{};
  std::uint32_t IsFreePlay{};
  std::uint32_t TabType{};
};
struct MasterQuestDodevoDidivaDisasterQuest
    : Table<MasterQuestDodevoDidivaDisasterQuest, &MasterQuestDodevoDidivaDisasterQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
