// Tournaments of the arena, a node each, and the battles of their leagues. A battle takes one of the node's plays.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"
#include "master/quests/quest_rows.h"

namespace velden {

struct MasterQuestBattleArenaRewardArena;
struct MasterSeasonPassPass;

VELDEN_QUEST_REWARDS(BattleArena)

// The leagues.
VELDEN_ENUM(EnumQuestBattleArenaDifficulty, NONE, BEGINNER, MIDDLE, HIGHER, MAX)
VELDEN_TEXTS(EnumQuestBattleArenaDifficulty, {NONE, "初級"}, {BEGINNER, "初級"}, {MIDDLE, "中級"}, {HIGHER, "上級"})

struct MasterQuestBattleArenaNodeRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  String ResourcePath;
  std::uint32_t PlayCountMax{};  // this and the next two come from the servers
  std::uint32_t PlayCountAddMax{};
  std::uint32_t PlayCountAddPrice{};
  VELDEN_LINK(BreakBeginnerReward, MasterQuestBattleArenaRewardArena)
  VELDEN_LINK(BreakMiddleReward, MasterQuestBattleArenaRewardArena)
  std::uint32_t BeginnerRankingEnable{};  // this and the next two: YesOrNo
  std::uint32_t MiddleRankingEnable{};
  std::uint32_t HigherRankingEnable{};
  VELDEN_LINK(TargetBuildupItemId, MasterItemBuildupAdd)  // brings back plays
  std::uint32_t AddOrbEnable{};                           // YesOrNo: so do orbs
  VELDEN_LINK(SeasonPass, MasterSeasonPassPass)
  std::uint32_t RankingStart{};        // Unix seconds
  std::uint32_t RankingResultStart{};  // Unix seconds
  std::uint32_t ShopCategoryId{};
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  VELDEN_LINK(DestinationMissionLimitedTermId, MasterGameMissionLimitedTerm)
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};  // names the help pages
};
struct MasterQuestBattleArenaNode : Table<MasterQuestBattleArenaNode, &MasterQuestBattleArenaNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

struct MasterQuestBattleArenaMissionRecord {
  String Id;
  String DisplayName;
  std::uint32_t MissionType{};  // EnumQuestMissionType, which says what the next two mean
  String MissionContentSelect;
  std::uint32_t MissionContentValue{};
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestBattleArenaMission : Table<MasterQuestBattleArenaMission, &MasterQuestBattleArenaMissionRecord::Id> {
};

struct MasterQuestBattleArenaMissionRewardRecord {
  String Id;
  std::uint32_t MasterQuestMissionRewardRate1{};  // what the first mission adds to the score, per 10,000
  std::uint32_t MasterQuestMissionRewardRate2{};
  std::uint32_t MasterQuestMissionRewardRate3{};
  std::uint32_t MasterQuestMissionRewardRate4{};
  std::uint32_t MasterQuestMissionRewardRate5{};
};
struct MasterQuestBattleArenaMissionReward
    : Table<MasterQuestBattleArenaMissionReward, &MasterQuestBattleArenaMissionRewardRecord::Id> {};

struct MasterQuestBattleArenaQuestRecord {
  VELDEN_LINK(MasterQuestNodeId, MasterQuestBattleArenaNode)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestDifficulty{};  // EnumQuestBattleArenaDifficulty
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  VELDEN_LINK(MasterQuestCommonStartConditionId, MasterQuestCommonStartCondition)
  VELDEN_LINK(MasterQuestCommonLoseConditionId, MasterQuestCommonLoseCondition)
  VELDEN_LINK(MasterBattleBlockSetId, MasterBattleBlockSet)
  VELDEN_LINK(MasterQuestRuleSetId, MasterQuestRuleSet)
  std::uint32_t KurelRewardAmount{};
  VELDEN_LINK(MasterRewardRandomGroupId1, MasterQuestBattleArenaRewardRandomGroup)
  VELDEN_LINK(MasterRewardRandomGroupId2, MasterQuestBattleArenaRewardRandomGroup)
  VELDEN_LINK(MasterAddDropRewardId, MasterQuestBattleArenaRewardAddDrop)
  VELDEN_LINK(MasterQuestMissionId1, MasterQuestBattleArenaMission)
  VELDEN_LINK(MasterQuestMissionId2, MasterQuestBattleArenaMission)
  VELDEN_LINK(MasterQuestMissionId3, MasterQuestBattleArenaMission)
  VELDEN_LINK(MasterQuestMissionId4, MasterQuestBattleArenaMission)
  VELDEN_LINK(MasterQuestMissionId5, MasterQuestBattleArenaMission)
  VELDEN_LINK(MasterQuestBattleArenaMissionRewardId, MasterQuestBattleArenaMissionReward)
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  String ResourcePath;
  std::uint32_t DamageAlertLimit{};
  std::uint32_t TurnAlertLimit{};
  std::uint32_t RecordSerialNo{};
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)
};
struct MasterQuestBattleArenaQuest : Table<MasterQuestBattleArenaQuest, &MasterQuestBattleArenaQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

// The servers work out scores from these two.
struct MasterQuestBattleArenaScoreFactorRecord {
  VELDEN_LINK(MasterQuestId, MasterQuestBattleArenaQuest)
  std::uint32_t DamageScoreFactor{};
  std::uint32_t ReceiveDamageScoreFactor{};
};
struct MasterQuestBattleArenaScoreFactor
    : Table<MasterQuestBattleArenaScoreFactor, &MasterQuestBattleArenaScoreFactorRecord::MasterQuestId> {};

struct MasterQuestBattleArenaScoreTurnRecord {
  VELDEN_LINK(MasterQuestId, MasterQuestBattleArenaQuest)
  std::uint32_t Turn{};
  std::uint32_t Score{};
};
struct MasterQuestBattleArenaScoreTurn
    : Table<MasterQuestBattleArenaScoreTurn, &MasterQuestBattleArenaScoreTurnRecord::MasterQuestId,
            &MasterQuestBattleArenaScoreTurnRecord::Turn> {};

}  // namespace velden
