// Quests of the disaster event.
#pragma once
#include "engine/values/enums.h"
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(DragonHeavenDisaster)

struct MasterQuestDragonHeavenDisasterQuest;
struct MasterTower;

struct MasterQuestDragonHeavenDisasterNodeRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t HasPlayCount{};
  std::uint32_t WeekdayType{};
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  std::uint32_t PlayCountAddMax{};
  std::uint32_t PlayCountAddPrice{};
  std::uint32_t AddOrbEnable{};  // YesOrNo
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
struct MasterQuestDragonHeavenDisasterNode
    : Table<MasterQuestDragonHeavenDisasterNode, &MasterQuestDragonHeavenDisasterNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner};
};

// The tab that lists a quest.
VELDEN_ENUM(EnumQuestDisasterTab, NONE, DISASTER_QUEST, MATERIAL_GET, MAX)

// How the boss of a battle leaves it.
VELDEN_ENUM(EnumBattleMonsterDownMotion, NONE, ESCAPE = 1000, SUBJUGATION = 1010, MAX = 3)

struct MasterQuestDragonHeavenDisasterQuestRecord {  // its difficulty counts as NORMAL
  VELDEN_LINK(MasterQuestNodeId, MasterQuestDragonHeavenDisasterNode)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};  // EnumQuestType
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  VELDEN_LINK(MasterItemQuestTicketId, MasterItemQuestTicket)
  std::uint32_t QuestTicketCost{};
  VELDEN_QUEST_CONTENT(DragonHeavenDisaster)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  String ResourcePath;
  std::uint32_t RecomCombatPower{};                                    // screens show that of the battle's last wave
  VELDEN_LINK(AfterPlayQuestId, MasterQuestDragonHeavenDisasterQuest)  // its talk follows until it has been cleared
  std::uint32_t RecordSerialNo{};
  std::uint32_t IsPlayableBeforeStart{};  // playable before the node starts
  std::uint32_t DownMotionType{};         // EnumBattleMonsterDownMotion
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)
  std::uint32_t RequireSubjugationRequestNum{};  // locked until the player has this many
  std::uint32_t IsFreePlay{};                    // needs none of the node's plays
  std::uint32_t TabType{};                       // EnumQuestDisasterTab
};
struct MasterQuestDragonHeavenDisasterQuest
    : Table<MasterQuestDragonHeavenDisasterQuest, &MasterQuestDragonHeavenDisasterQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

// What else an event points to. The client reads the servers' copy of it.
struct MasterEventDragonHeavenDisasterReferenceQuestInfoRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t NodeAndGroupCategory{};  // EnumQuestNodeAndGroupCategory; NONE: a tower
  String NodeAndGroupId;
  VELDEN_LINK(TowerId, MasterTower)
};
struct MasterEventDragonHeavenDisasterReferenceQuestInfo
    : Table<MasterEventDragonHeavenDisasterReferenceQuestInfo,
            &MasterEventDragonHeavenDisasterReferenceQuestInfoRecord::Id,
            &MasterEventDragonHeavenDisasterReferenceQuestInfoRecord::Idx> {};

}  // namespace velden
