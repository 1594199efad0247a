// The calls that settle a play of a quest: won, asked for again, given up or skipped.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonBattleArenaMeasures;
struct CommonBattleArenaQuestEndRankingInfo;
struct CommonBattleArenaQuestResultData;
struct CommonProficiencyCapRise;
struct CommonQuestPlayerBefore;
struct CommonDefeatedWave;
struct CommonQuestEndLogData;
struct CommonDefeatedEnemy;
struct CommonQuestMissionInfo;
struct CommonQuestRetireLogData;
struct CommonQuestRewardInfo;
struct CommonQuestShopReleaseCatalog;
struct CommonQuestTavrinProficiencyInfo;
struct CommonUserLevelAndStamina;

struct InputQuestBattleEnd {
  static constexpr auto Endpoint = "quest/battle/end";
  std::uint32_t Mission1State{};  // this and the next two: an EnumQuestMissionState
  std::uint32_t Mission2State{};
  std::uint32_t Mission3State{};
  std::uint32_t ClearTurn{};
  std::uint32_t DamageTaken{};
  Array<String> AliveTavrinListArray;
  Array<Ref<CommonDefeatedWave>> DefeatEnemyListArray;
  Ref<CommonQuestEndLogData> LogData;
  Ref<CommonBattleArenaMeasures> ArenaMeasures;
};
struct OutputQuestBattleEnd {
  Ref<CommonQuestRewardInfo> RewardInfo;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};  // EnumQuestListTabType: where the quest is listed
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  bool IsFirstClear{};
  bool IsLevelUp{};
  Ref<CommonUserLevelAndStamina> UserParam;
  Ref<CommonQuestPlayerBefore> AddUserParam;  // before the play
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  bool IsLeagueChange{};
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfo;
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfoBefore;
  Array<String> NewEggIdsArray;  // tavrin ids
  Ref<CommonBattleArenaQuestResultData> BattleArenaResultData;
  Array<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoArray;
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
  bool IsSendPresent{};  // what had no room went to the present box
};

// Asks for the last settlement again, if the app was closed before the player saw it.
struct InputQuestBattleResult {
  static constexpr auto Endpoint = "quest/battle/result";
  static constexpr bool HasNoBody = true;
};
struct OutputQuestBattleResult {
  Ref<CommonQuestRewardInfo> RewardInfo;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  bool IsFirstClear{};
  bool IsLevelUp{};
  Ref<CommonUserLevelAndStamina> UserParam;
  Ref<CommonQuestPlayerBefore> AddUserParam;  // before the play
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  bool IsLeagueChange{};
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfo;
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfoBefore;
  Array<String> NewEggIdsArray;  // tavrin ids
  Ref<CommonBattleArenaQuestResultData> BattleArenaResultData;
  Array<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoArray;
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
  bool IsSendPresent{};  // what had no room went to the present box
};

// Reports that the player has seen the settlement.
struct InputQuestBattleResultEnd {
  static constexpr auto Endpoint = "quest/battle/result_end";
  static constexpr bool HasNoBody = true;
};
struct OutputQuestBattleResultEnd {};

struct InputQuestBattleRetire {
  static constexpr auto Endpoint = "quest/battle/retire";
  Ref<CommonQuestRetireLogData> LogData;
};
struct OutputQuestBattleRetire {
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
};

struct InputQuestBattleSkip {
  static constexpr auto Endpoint = "quest/battle/skip";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t PartySetNo{};
  std::uint32_t SkipCount{};
};
struct OutputQuestBattleSkip {
  Ref<CommonQuestRewardInfo> RewardInfo;
  bool IsLevelUp{};
  Ref<CommonUserLevelAndStamina> UserParam;
  Ref<CommonQuestPlayerBefore> AddUserParam;  // before the play
  Array<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoArray;
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
  bool IsSendPresent{};  // what had no room went to the present box
};

struct CommonDefeatedWave {
  String BlockId;
  Array<Ref<CommonDefeatedEnemy>> EnemyListArray;
};

struct CommonDefeatedEnemy {
  std::uint32_t EnemyType{};  // 1: a tavrin alone; 2: a tag
  String EnemyId;
};

}  // namespace velden
