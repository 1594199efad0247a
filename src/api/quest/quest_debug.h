// The developers' calls of the quests. No screen sends them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonBattleArenaQuestEndRankingInfo;
struct CommonQuestPlayerBefore;
struct CommonQuestDebugDropInfo;
struct CommonQuestMissionInfo;
struct CommonQuestRewardInfo;
struct CommonQuestShopReleaseCatalog;
struct CommonUserLevelAndStamina;

struct InputQuestDebugAddLog {
  static constexpr auto Endpoint = "quest/debug/add_log";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
};
struct OutputQuestDebugAddLog {};

struct InputQuestDebugDeleteLog {
  static constexpr auto Endpoint = "quest/debug/delete_log";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
};
struct OutputQuestDebugDeleteLog {};

struct InputQuestDebugAddLogNode {
  static constexpr auto Endpoint = "quest/debug/add_log_node";
  String MasterQuestNodeId;
  std::uint32_t QuestCategory{};
};
struct OutputQuestDebugAddLogNode {};

struct InputQuestDebugDeleteLogNode {
  static constexpr auto Endpoint = "quest/debug/delete_log_node";
  String MasterQuestNodeId;
  std::uint32_t QuestCategory{};
};
struct OutputQuestDebugDeleteLogNode {};

struct InputQuestDebugAddChapterLog {
  static constexpr auto Endpoint = "quest/debug/add_chapter_log";
  String MasterStoryChapterId;
  std::uint32_t QuestDifficulty{};
};
struct OutputQuestDebugAddChapterLog {};

struct InputQuestDebugDeleteChapterLog {
  static constexpr auto Endpoint = "quest/debug/delete_chapter_log";
  String MasterStoryChapterId;
  std::uint32_t QuestDifficulty{};
};
struct OutputQuestDebugDeleteChapterLog {};

struct InputQuestDebugAddAllChapterLog {
  static constexpr auto Endpoint = "quest/debug/add_all_chapter_log";
  std::uint32_t QuestDifficulty{};
  std::uint64_t TargetTime{};
};
struct OutputQuestDebugAddAllChapterLog {};

struct InputQuestDebugDeleteAllChapterLog {
  static constexpr auto Endpoint = "quest/debug/delete_all_chapter_log";
  std::uint32_t QuestDifficulty{};
};
struct OutputQuestDebugDeleteAllChapterLog {};

struct InputQuestDebugAddAllLog {
  static constexpr auto Endpoint = "quest/debug/add_all_log";
  std::uint64_t TargetTime{};
};
struct OutputQuestDebugAddAllLog {};

struct InputQuestDebugRandomRewardResult {
  static constexpr auto Endpoint = "quest/debug/random_reward_result";
  String MasterQuestId;
  std::uint32_t ClearCount{};
  std::uint32_t QuestType{};
};
struct OutputQuestDebugRandomRewardResult {
  Array<Ref<CommonQuestDebugDropInfo>> DropItemInfoArray;
};

struct InputQuestDebugStateChange {
  static constexpr auto Endpoint = "quest/debug/state_change";
  std::uint32_t State{};
};
struct OutputQuestDebugStateChange {};

struct InputQuestDebugResult {
  static constexpr auto Endpoint = "quest/debug/result";
};
struct OutputQuestDebugResult {
  Ref<CommonQuestRewardInfo> RewardInfo;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  bool IsLevelUp{};
  Ref<CommonUserLevelAndStamina> UserParam;
  Ref<CommonQuestPlayerBefore> AddUserParam;  // before the play
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  bool IsLeagueChange{};
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfo;
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfoBefore;
  Array<String> NewEggIdsArray;  // tavrin ids
};

struct CommonQuestDebugDropInfo {
  String ItemId;
  String RewardName;
  std::uint32_t Amount{};
  std::uint32_t DropCount{};
  std::uint32_t DropProbability{};
  std::uint32_t MasterProbability{};
};

}  // namespace velden
