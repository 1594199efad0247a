#include "api/arena/arena_request.h"

#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "net/answer_check.h"
#include "state/modes/season_pass_standing.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

Call<OutputQuestBattleArenaRankingHeader> ArenaRequest::Standings(const String& nodeId) {
  return MakeCall<OutputQuestBattleArenaRankingHeader>(InputQuestBattleArenaRankingHeader{nodeId});
}
Call<OutputQuestBattleArenaRankingScore> ArenaRequest::BestScore(const String& nodeId, const String& questId) {
  return MakeCall<OutputQuestBattleArenaRankingScore>(InputQuestBattleArenaRankingScore{nodeId, questId});
}
Call<OutputQuestBattleArenaRankingMyRank> ArenaRequest::OwnRank(const String& nodeId) {
  return MakeCall<OutputQuestBattleArenaRankingMyRank>(InputQuestBattleArenaRankingMyRank{nodeId});
}

Call<OutputQuestBattleArenaRankingTop> ArenaRequest::TopHundred(const String& nodeId) {
  return MakeCall<OutputQuestBattleArenaRankingTop>(InputQuestBattleArenaRankingTop{nodeId}, [](const auto& answer) {
    CheckWhole(answer);
    if (answer->ContainsPlayer) CheckedIndex(answer->MyIndex, 0, answer->RankingListArray);
  });
}
Call<OutputQuestBattleArenaRankingTopList> ArenaRequest::PastTournaments() {
  return MakeCall<OutputQuestBattleArenaRankingTopList>(InputQuestBattleArenaRankingTopList{});
}

Call<OutputQuestBattleArenaRankingReward> ArenaRequest::RankingRewards(const String& nodeId) {
  return MakeCall<OutputQuestBattleArenaRankingReward>(
      InputQuestBattleArenaRankingReward{nodeId},
      [](const auto& answer) { CheckWhole(answer, {"RankingTopRewardInfo"}); });
}
Call<OutputQuestBattleArenaRankingScoreReward> ArenaRequest::ScoreRewards(const String& nodeId) {
  return MakeCall<OutputQuestBattleArenaRankingScoreReward>(InputQuestBattleArenaRankingScoreReward{nodeId});
}

Ref<AnyCall> ArenaRequest::PassState(const String& passId) {
  SeasonPassStanding& known = *VeldenManager::state->shops->seasonPassInfo;
  if (known.SeasonPassId != passId) known = {.SeasonPassId = passId};  // nothing of another pass, if the call fails
  return MakeAnyCall<OutputSeasonPassInfo>(InputSeasonPassInfo{passId}, [](const auto& answer) {
    SeasonPassStanding& pass = *VeldenManager::state->shops->seasonPassInfo;
    pass.Level = answer->Level;
    pass.Exp = answer->Exp;
    pass.IsPremium = answer->IsPremium;
  });
}

Ref<AnyCall> ArenaRequest::BuyPremiumPass(const String& passId) {
  return MakeAnyCall<OutputSeasonPassPremiumBuy>(InputSeasonPassPremiumBuy{passId}, [](const auto&) {});
}

}  // namespace velden
