// Quests of the disaster event.
#pragma once
#include "engine/values/enums.h"
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(DodevoDidivaDisaster)

struct MasterQuestDodevoDidivaDisasterQuest;
struct MasterTower;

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

// The tab that lists a quest.
VELDEN_ENUM(EnumQuestDhdTab, NONE, DHD_QUEST, MATERIAL_GET, MAX)

// How the boss of a battle leaves it.
VELDEN_ENUM(EnumBattleMonsterDownMotion, NONE, ESCAPE = 1000, SUBJUGATION = 1010, MAX = 3)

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
  std::uint32_t RecomCombatPower{};  // screens show that of the battle's last wave
  String AfterPlayQuestId;           // its talk follows the result, until it has been cleared once
  std::uint32_t RecordSerialNo{};
  std::uint32_t IsPrepareEnable{};  // playable before the node starts
  std::uint32_t DownMotionType{};   // EnumBattleMonsterDownMotion
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  std::uint32_t RequireSubjugationRequestNum{};  // locked until the player has so many
  std::uint32_t IsFreePlay{};                    // needs none of the node's plays
  std::uint32_t TabType{};                       // EnumQuestDhdTab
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

// What else an event points to. The client reads the servers' copy of it.
struct MasterEventDodevoDidivaDisasterReferenceQuestInfoRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t NodeAndGroupCategory{};  // EnumQuestNodeAndGroupCategory; NONE: a tower
  String NodeAndGroupId;
  String TowerId;
  MasterTower& TowerIdTable() const { return TableOf<MasterTower>(); }
};
struct MasterEventDodevoDidivaDisasterReferenceQuestInfo
    : Table<MasterEventDodevoDidivaDisasterReferenceQuestInfo,
            &MasterEventDodevoDidivaDisasterReferenceQuestInfoRecord::Id,
            &MasterEventDodevoDidivaDisasterReferenceQuestInfoRecord::Idx> {};

}  // namespace velden
