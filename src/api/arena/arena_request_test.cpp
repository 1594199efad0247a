#include "api/arena/arena_request.h"

#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/testing/answers.h"
#include "state/modes/season_pass_standing.h"
#include "state/shops_state.h"
#include "state/testing/game.h"

namespace velden {

namespace {

TEST(ArenaRequestTest, ThePlayersPlaceMustLieInTheRanking) {
  auto top = ArenaRequest::TopHundred("node");
  auto answer = Filled(OutputQuestBattleArenaRankingTop{{New<CommonBattleArenaRankedPlayer>(1u)}, true, 1});
  EXPECT_THROW(Answer(top, answer), BrokenData);
  answer->MyIndex = 0;
  ExpectWholeOrNothing(top, answer, [&] { return top.Answer(); });
  Answer(top, answer);
  answer->MyIndex = 1;
  answer->ContainsPlayer = false;
  Answer(top, answer);
  EXPECT_FALSE(top.Answer()->ContainsPlayer);
}

TEST(ArenaRequestTest, ThePassTakesItsIdAtOnceAndTheRestFromTheAnswer) {
  Game game;
  SeasonPassStanding& pass = *game.state.shops->seasonPassInfo;
  auto request = ArenaRequest::PassState("spring");
  EXPECT_EQ(pass.SeasonPassId, "spring");
  Answer(request, New<OutputSeasonPassInfo>(4u, 30u, true));
  EXPECT_EQ(std::tuple(pass.Level, pass.Exp, pass.IsPremium), std::tuple(4u, 30u, true));
  ArenaRequest::PassState("spring");
  EXPECT_EQ(pass.Level, 4u);
  ArenaRequest::PassState("summer");  // even if it fails, nothing of the other pass is left
  EXPECT_EQ(std::tuple(pass.Level, pass.Exp, pass.IsPremium), std::tuple(0u, 0u, false));
}

}  // namespace

}  // namespace velden
