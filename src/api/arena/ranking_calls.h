// The records of the arena's rankings and their rewards. A Difficulty is an EnumQuestBattleArenaDifficulty.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonBattleArenaRankingNormaRewardContent;

struct CommonBattleArenaRankingListContent {
  std::uint32_t Rank{};
  std::uint32_t Score{};
  String UserId;
  String Name;
  std::uint32_t UserLevel{};
  String EmblemId;
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t Relation{};  // EnumRelation
};

struct InputQuestBattleArenaRankingTop {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/top";
  String NodeId;
};
struct OutputQuestBattleArenaRankingTop {
  Array<Ref<CommonBattleArenaRankingListContent>> RankingListArray;  // empty: still being counted
  bool ContainsPlayer{};
  std::uint32_t MyIndex{};  // from 0, only with ContainsPlayer
};

struct CommonBattleArenaRankingTopListInfo {
  String NodeId;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  std::uint32_t MyRank{};  // 0: the player is not in it
};

struct InputQuestBattleArenaRankingTopList {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/top_list";
};
struct OutputQuestBattleArenaRankingTopList {
  Array<Ref<CommonBattleArenaRankingTopListInfo>> RankingTopListArray;
};

struct InputQuestBattleArenaRankingMyRank {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/my_rank";
  String NodeId;
};
struct OutputQuestBattleArenaRankingMyRank {
  std::uint32_t Difficulty{};
  std::uint32_t RankingMax{};
  std::uint32_t Rank{};  // 0: no score yet
  std::uint32_t Score{};
  std::uint32_t NextRankScore{};  // 0: there is no next step
};

struct CommonBattleArenaRankingLeagueRewardContent {
  std::uint32_t RankUpper{};  // per 10,000, not included
  std::uint32_t RankLower{};  // per 10,000, included
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct CommonBattleArenaRankingLeagueRewardInfo {
  std::uint32_t Difficulty{};
  Array<Ref<CommonBattleArenaRankingLeagueRewardContent>> RankingRewardListArray;
};

struct CommonBattleArenaRankingTopRewardInfo {
  Array<Ref<CommonAllItem>> RewardListArray;  // the first is an emblem
};

struct InputQuestBattleArenaRankingReward {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/reward";
  String NodeId;
};
struct OutputQuestBattleArenaRankingReward {
  Array<Ref<CommonBattleArenaRankingLeagueRewardInfo>> RankingLeagueRewardInfoArray;
  Ref<CommonBattleArenaRankingTopRewardInfo> RankingTopRewardInfo;
};

struct CommonBattleArenaRankingNormaRewardInfo {
  std::uint32_t Difficulty{};
  Array<Ref<CommonBattleArenaRankingNormaRewardContent>> NormaRewardListArray;
};

struct InputQuestBattleArenaRankingNormaReward {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/norma_reward";
  String NodeId;
};
struct OutputQuestBattleArenaRankingNormaReward {
  Array<Ref<CommonBattleArenaRankingNormaRewardInfo>> RankingNormaRewardInfoArray;  // one a league, the lowest first
};

}  // namespace velden
