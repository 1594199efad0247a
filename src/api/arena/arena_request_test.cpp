#include "api/arena/arena_request.h"

#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/testing/answers.h"
#include "frame/testing/game.h"
#include "modes/arena/season_pass_info.h"

namespace velden {

namespace {

TEST(ArenaRequestTest, ThePlayersPlaceMustLieInTheRanking) {
  int handedOn = 0;
  auto request = ArenaRequest().BattleArenaRankingTopRequest("node", [&](auto&) { ++handedOn; });
  auto answer = Filled(OutputQuestBattleArenaRankingTop{{New<CommonBattleArenaRankingListContent>(1u)}, true, 0});
  ExpectWholeOrNothing(request, answer, [&] { return handedOn; });
  Answer(request, answer);
  answer->MyIndex = 1;
  EXPECT_THROW(Answer(request, answer), BrokenData);
  answer->IsExistMe = false;
  Answer(request, answer);
  Answer(ArenaRequest().BattleArenaRankingTopRequest("node", {}), answer);
  EXPECT_EQ(handedOn, 2);
}

TEST(ArenaRequestTest, ThePassTakesItsIdAtOnceAndTheRestFromTheAnswer) {
  Game game;
  SeasonPassPassInfo& pass = *game.state.seasonPassInfo;
  auto request = ArenaRequest().SeasonPassInfoRequest("spring");
  EXPECT_EQ(pass.SeasonPassId, "spring");
  Answer(request, New<OutputSeasonPassInfo>(4u, 30u, true));
  EXPECT_EQ(std::tuple(pass.Level, pass.Exp, pass.IsPremium), std::tuple(4u, 30u, true));
  ArenaRequest().SeasonPassInfoRequest("spring");
  EXPECT_EQ(pass.Level, 4u);
  ArenaRequest().SeasonPassInfoRequest("summer");  // if it fails, nothing of the other one is left
  EXPECT_EQ(std::tuple(pass.Level, pass.Exp, pass.IsPremium), std::tuple(0u, 0u, false));
}

}  // namespace

}  // namespace velden
