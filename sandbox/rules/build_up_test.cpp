#include "api/box/rider_calls.h"
#include "api/box/rider_request.h"
#include "api/box/tavrin_request.h"
#include "basics/id.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"

namespace velden {
namespace {

class BuildupRules : public SandboxTest {
 protected:
  using enum EnumItemType;
  std::uint32_t Deeds(sandbox::Deed deed) {
    sandbox::ServerSide side;
    return DeedCount(player, deed, NoId, sandbox::Period::EVER);
  }
};

TEST_F(BuildupRules, ANewPlayerPaysForLevelsGetsTheirRewardsAndAdvancesHisMissions) {
  LogIn(NewPlayer());
  server.game.Change([](SandboxPlayer& player) { player.Give({sandbox::Kurel(2'000)}); });
  auto raised = RiderRequest::LevelUp("rider_aoi", 10);
  ASSERT_TRUE(Send({raised}));
  EXPECT_EQ(player.riders[0]->level, 10u);
  EXPECT_EQ(player.AmountOf(MISC, "rider_book"), 30u - 12);
  EXPECT_EQ(player.AmountOf(CURRENCY, "クレル"), 5'000u - 4'300 + 1'000);
  ASSERT_EQ(raised.Answer()->RewardItemsArray.Count(), 1);
  EXPECT_GT(state.totalPowerAfterGrowth, state.totalPowerBeforeGrowth);

  ASSERT_TRUE(Send({TavrinRequest::LevelUp("aoi", "★3_homura", 3)}));
  EXPECT_EQ(player.AmountOf(MISC, "tavrin_snack"), 28u);
  EXPECT_EQ(Deeds(sandbox::Deed::LEVELUP_RIDER), 9u);
  EXPECT_EQ(Deeds(sandbox::Deed::LEVELUP_TAVRIN), 2u);
}

TEST_F(BuildupRules, AStepThatIsReachedLockedOrTooDearIsRefusedAndCostsNothing) {
  LogIn(NewPlayer());
  const Ref<AnyCall> refused[] = {RiderRequest::LevelUp("rider_aoi", 1),
                                  RiderRequest::LevelUp("rider_aoi", 20),
                                  RiderRequest::LevelUp("rider_aoi", 41),
                                  RiderRequest::LevelUp("rider_mio", 2),
                                  RiderRequest::LimitBreak("rider_aoi", 0),
                                  RiderRequest::LimitBreak("rider_aoi", 1),
                                  RiderRequest::LimitBreak("rider_aoi", 0xFFFFFFFF),
                                  RiderRequest::TrueLimitBreak("rider_aoi", 1),
                                  RiderRequest::TrueLimitBreak("rider_aoi", 9),
                                  RiderRequest::RaisePotential("rider_aoi", 2),
                                  RiderRequest::RaiseTrust("aoi", 2),
                                  TavrinRequest::LevelUp("ren", "★3_homura", 2),
                                  TavrinRequest::LimitBreak("aoi", "★3_homura", 1)};
  for (auto& call : refused) EXPECT_EQ(RefusalOf(call), 400) << &call - refused;
  EXPECT_EQ(player.AmountOf(CURRENCY, "クレル"), 3'000u);
  EXPECT_EQ(Deeds(sandbox::Deed::LEVELUP_TAVRIN_RIDER), 0u);
}

TEST_F(BuildupRules, EditionsOfAPersonShareTrustAndTavrins) {
  SandboxPlayer two = SeasonedPlayer();
  {
    sandbox::ServerSide side;
    two.Give({{RIDER, "rider_aoi_5"}});
    EXPECT_EQ(TrustOf(two, "aoi"), FindById(two.riders, &sandbox::Rider::id, "rider_aoi_5")->trust);
    int stocks = 0;
    for (auto& stock : StockViews(two)) stocks += stock->MasterRiderCategoryId == "aoi";
    EXPECT_EQ(stocks, 1);
  }
  LogIn(two);
  std::uint32_t trust = player.riders[0]->trust;
  ASSERT_TRUE(Send({RiderRequest::RaiseTrust("aoi", trust + 1)}));
  Reload();
  for (const char* edition : {"rider_aoi", "rider_aoi_5"})
    EXPECT_EQ(Owned::Rider(edition)->Trust, trust + 1) << edition;
}

TEST_F(BuildupRules, TheTutorialsLevelUpsEndTheirSteps) {
  LogIn(NewPlayer());
  player.tutorialStep = 11300;
  ASSERT_TRUE(Send({RiderRequest::LevelUp("rider_aoi", 2)}));
  EXPECT_EQ(player.tutorialStep, 11400u);
  player.tutorialStep = 11500;
  ASSERT_TRUE(Send({TavrinRequest::LevelUp("aoi", "★3_homura", 2)}));
  EXPECT_EQ(player.tutorialStep, 11600u);
}

TEST_F(BuildupRules, NoProficiencyCapIsSoldBelowTheLastOneOfAllKinds) {
  SandboxPlayer beginner = SeasonedPlayer();
  beginner.proficiencies.Clear();
  LogIn(beginner);
  for (std::uint32_t count : {0u, 5u, 15u})
    EXPECT_EQ(RefusalOf(TavrinRequest::RaiseProficiencyCap("homura", count)), 400) << count;
}

}  // namespace
}  // namespace velden
