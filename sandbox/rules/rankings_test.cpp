#include "sandbox/rules/rankings.h"

#include <set>

#include "api/box/presents.h"
#include "api/ranking/combat_power_calls.h"
#include "api/shared/page_info.h"
#include "master/ranking/combat_power.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

using namespace sandbox;

struct RankingRules : SandboxTest {
  RankingRules() { LogIn(SeasonedPlayer()); }

  Ref<OutputCombatPowerListGroup> Group(bool isPre = false) {
    return Answer<OutputCombatPowerListGroup>(InputCombatPowerListGroup{isPre});
  }
  Ref<OutputCombatPowerJoinGroup> Join() { return Answer<OutputCombatPowerJoinGroup>(InputCombatPowerJoinGroup{}); }
  const CommonCombatPowerGroupRankingInfo& News() {
    EXPECT_TRUE(Send({AccountRequest::LogInAs(LoadAccount())}));
    return *state.groupRanking;
  }
  int Presents() {
    sandbox::Records<CommonBoxPresent> sent(player.presents.ToArray());
    sent.RemoveAll([](auto& present) { return present->Message == sandbox::UnclaimedMessage; });
    return sent.Count();
  }
};

TEST_F(RankingRules, EachPageShowsItsHundred) {
  for (auto [asked, first] : {std::pair{0u, 1u}, {1u, 1u}, {2u, 101u}, {10u, 901u}, {11u, 901u}}) {
    auto page = Answer<OutputCombatPowerList>(InputCombatPowerList{asked});
    ASSERT_EQ(page->RankingInfosArray.Count(), 100);
    for (int i = 0; i < 100; ++i) {
      EXPECT_EQ(page->RankingInfosArray[i]->Rank, first + static_cast<std::uint32_t>(i));
      if (i)
        EXPECT_LE(page->RankingInfosArray[i]->MaxTotalCombatPower, page->RankingInfosArray[i - 1]->MaxTotalCombatPower);
    }
  }
  auto own = Answer<OutputCombatPowerListAtMe>(InputCombatPowerListAtMe{});
  EXPECT_EQ(own->RankingInfosArray[static_cast<int>(own->MyIndex % 100)]->UserId, player.id);
}

TEST_F(RankingRules, AGroupIsJoinedOnceAndInItsWindow) {
  constexpr int Refused = 400;
  EXPECT_EQ(Group()->OwnEntry->Rank, 0u);
  EXPECT_FALSE(News().HasJoined);
  EXPECT_EQ(News().End, 0u) << "no last day to remember";
  auto joined = Join();
  EXPECT_EQ(RefusalOfInput(InputCombatPowerJoinGroup{}), Refused);
  EXPECT_EQ(Group()->OwnEntry->Rank, joined->OwnEntry->Rank);
  EXPECT_EQ(Group(/*isPre=*/true)->OwnEntry->Rank, 0u);

  server.game.Change([](SandboxPlayer& who) { who.groupRankings.Clear(); });
  LetPass(2 * Day);
  EXPECT_EQ(RefusalOfInput(InputCombatPowerJoinGroup{}), Refused) << "on Wednesday it is over";
}

TEST_F(RankingRules, EveryGradeHasGroupsOfFifty) {
  std::uint64_t start = Group()->Start;
  for (auto& grade : MasterCombatPowerGrade::Instance().Records()) {
    server.game.Change([&](SandboxPlayer& who) {
      who.groupRankings.Clear();
      who.groupRankings.Add(New<GroupRanking>(start, grade.Grade));
    });
    auto group = Group();
    std::set<std::string> members;
    for (auto& member : group->RankingInfosArray) members.insert(member->UserId.str());
    EXPECT_EQ(members.size(), 50u) << grade.Grade;
    EXPECT_EQ(group->RankingInfosArray[static_cast<int>(group->OwnEntry->Rank - 1)]->UserId, player.id);
  }
}

TEST_F(RankingRules, WhoGrowsAfterTheEndStaysWhereHeWas) {
  std::uint64_t end = Join()->End;
  LetPass(end - Now() + 1);
  auto last = Group()->OwnEntry;
  EXPECT_TRUE(News().HasJoined);
  EXPECT_EQ(News().GroupRankingResultInfo->Rank, 0u);
  server.game.Change([](SandboxPlayer& who) { who.bestPower *= 2; });
  EXPECT_EQ(Group()->OwnEntry->Rank, last->Rank);
  LetPass(Day);
  EXPECT_EQ(News().GroupRankingResultInfo->Rank, last->Rank);
}

TEST_F(RankingRules, AResultIsRewardedOnceAndTheNextPeriodGoesOn) {
  auto joined = Join();
  int presents = Presents();
  LetPass(6 * Day);
  EXPECT_EQ(News().GroupRankingResultInfo->Rank, 0u);
  EXPECT_EQ(Presents(), presents);
  LetPass(Day);
  const auto& news = News();
  EXPECT_TRUE(news.HasJoined);
  EXPECT_FALSE(news.IsFirstJoin);
  EXPECT_GT(news.Start, joined->End);
  EXPECT_EQ(news.GroupRankingResultInfo->Start, joined->Start);
  EXPECT_EQ(news.GroupRankingResultInfo->Rank, joined->OwnEntry->Rank);
  EXPECT_GT(news.GroupRankingResultInfo->RewardsArray.Count(), 0);
  presents += news.GroupRankingResultInfo->RewardsArray.Count();
  EXPECT_EQ(Presents(), presents);
  EXPECT_EQ(News().GroupRankingResultInfo->Start, joined->Start);
  EXPECT_EQ(Presents(), presents);
  EXPECT_EQ(Group(/*isPre=*/true)->OwnEntry->Rank, joined->OwnEntry->Rank);

  LetPass(21 * Day);  // weeks without a login are left out
  EXPECT_EQ(News().GroupRankingResultInfo->Start, joined->Start + 7 * Day);
  EXPECT_EQ(Group(/*isPre=*/true)->OwnEntry->Rank, 0u);
  EXPECT_EQ(player.groupRankings.Count(), 2);
}

TEST_F(RankingRules, WhoHasMissedAPeriodTakesNoPartInItAfterItsEnd) {
  auto joined = Join();
  int presents = Presents();
  LetPass(joined->End + 7 * Day + 2 * 3600 - Now());  // on Monday at two in the morning
  EXPECT_FALSE(News().HasJoined);
  EXPECT_EQ(News().GroupRankingResultInfo->Rank, 0u) << "before it is paid";
  EXPECT_EQ(Group()->OwnEntry->Rank, 0u);
  EXPECT_EQ(Presents(), presents);
  LetPass(4 * 3600);
  EXPECT_EQ(News().GroupRankingResultInfo->Start, joined->Start);
  EXPECT_GT(Presents(), presents);
  EXPECT_GT(News().Start, joined->End + 7 * Day);
}

}  // namespace
}  // namespace velden
