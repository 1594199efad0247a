// The records of the arena's rankings and their rewards. A Difficulty is an EnumQuestBattleArenaDifficulty.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonBattleArenaScoreReward;

struct CommonBattleArenaRankedPlayer {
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
  Array<Ref<CommonBattleArenaRankedPlayer>> RankingListArray;  // empty: still being counted
  bool ContainsPlayer{};
  std::uint32_t MyIndex{};  // from 0, only with ContainsPlayer
};

struct CommonBattleArenaPastTournament {
  String NodeId;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  std::uint32_t MyRank{};  // 0: the player isn't ranked
};

struct InputQuestBattleArenaRankingTopList {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/top_list";
};
struct OutputQuestBattleArenaRankingTopList {
  Array<Ref<CommonBattleArenaPastTournament>> PastTournamentsArray;
};

struct InputQuestBattleArenaRankingMyRank {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/my_rank";
  String NodeId;
};
struct OutputQuestBattleArenaRankingMyRank {
  std::uint32_t Difficulty{};
  std::uint32_t RankingMax{};  // how many are ranked
  std::uint32_t Rank{};        // 0: no score yet
  std::uint32_t Score{};
  std::uint32_t NextRankScore{};  // 0: there is no next step
};

struct CommonBattleArenaRankRewards {
  std::uint32_t RankUpper{};  // the rewards are for ranks after this one, as a share of all players, per 10,000
  std::uint32_t RankLower{};  // up to and including this one
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct CommonBattleArenaLeagueRewards {
  std::uint32_t Difficulty{};
  Array<Ref<CommonBattleArenaRankRewards>> RankingRewardListArray;
};

struct CommonBattleArenaTopRewards {
  Array<Ref<CommonAllItem>> RewardListArray;  // the first is an emblem
};

struct InputQuestBattleArenaRankingReward {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/reward";
  String NodeId;
};
struct OutputQuestBattleArenaRankingReward {
  Array<Ref<CommonBattleArenaLeagueRewards>> RankingLeagueRewardInfoArray;
  Ref<CommonBattleArenaTopRewards> RankingTopRewardInfo;
};

struct CommonBattleArenaLeagueScoreRewards {
  std::uint32_t Difficulty{};
  Array<Ref<CommonBattleArenaScoreReward>> NormaRewardListArray;  // a "norma" is a score to reach
};

struct InputQuestBattleArenaRankingScoreReward {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/norma_reward";
  String NodeId;
};
struct OutputQuestBattleArenaRankingScoreReward {
  Array<Ref<CommonBattleArenaLeagueScoreRewards>> ScoreRewardsByLeagueArray;  // one a league, the lowest first
};

}  // namespace velden
