// The calls of the arena's standings, rankings and rewards, and of its season pass.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputQuestBattleArenaRankingHeader;
struct OutputQuestBattleArenaRankingMyRank;
struct OutputQuestBattleArenaRankingScoreReward;
struct OutputQuestBattleArenaRankingReward;
struct OutputQuestBattleArenaRankingScore;
struct OutputQuestBattleArenaRankingTop;
struct OutputQuestBattleArenaRankingTopList;

struct ArenaRequest {
  static Call<OutputQuestBattleArenaRankingHeader> Standings(const String& nodeId);  // the player's, in each league
  static Call<OutputQuestBattleArenaRankingScore> BestScore(const String& nodeId, const String& questId);
  static Call<OutputQuestBattleArenaRankingMyRank> OwnRank(const String& nodeId);
  static Call<OutputQuestBattleArenaRankingTop> TopHundred(const String& nodeId);
  static Call<OutputQuestBattleArenaRankingTopList> PastTournaments();
  // Its RankingTopRewardInfo may be null.
  static Call<OutputQuestBattleArenaRankingReward> RankingRewards(const String& nodeId);
  static Call<OutputQuestBattleArenaRankingScoreReward> ScoreRewards(const String& nodeId);

  // Sets the id in VeldenManager's seasonPassInfo at once, and the rest when the answer comes.
  static Ref<AnyCall> PassState(const String& passId);
  static Ref<AnyCall> BuyPremiumPass(const String& passId);  // the state shows it after the next PassState
};

}  // namespace velden
