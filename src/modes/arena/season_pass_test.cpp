#include "modes/arena/season_pass.h"

#include "master/arena/arena_quests.h"
#include "master/loading.h"
#include "master/passes/season_passes.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/testing/mode_game.h"

namespace velden {
namespace {

class SeasonPassTest : public testing::Test, protected ModeGame {
 protected:
  SeasonPassTest() {
    FillTable<MasterSeasonPassPass>(
        "Id | StandardRewardTable | PremiumRewardTable | ExpTable | ConsumeItem | PremiumSaleEnd\n"
        "spring | free | premium | steps | price | 250");
    FillTable<MasterSeasonPassReward>(
        "Id | Level | ItemList\nfree | 1 | some\nfree | 2 | some\nfree | 3 | some\npremium | 2 | best\npremium | 9 | "
        "best");
    FillTable<MasterSeasonPassRewardItem>(
        "Id | Idx | ItemId | Amount | IsRecommended\nsome | 1 | bread | 2 | 1\nbest | 1 | emblem | 1 | 2");
    FillTable<MasterSeasonPassExp>("Id | Level | ExpAmount\nsteps | 1 | 100\nsteps | 2 | 300");
    FillTable<MasterSeasonPassConsumeItem>("Id | Idx | Amount\nprice | 1 | 980");
  }
};

TEST_F(SeasonPassTest, ALevelsRewardsAreObtainedWithItButThePremiumOnesOnlyWhenBought) {
  SeasonPassStanding pass{.SeasonPassId = "spring", .Level = 2};
  auto levels = SeasonPass::RewardLevels(pass);
  ASSERT_EQ(levels.Count(), 3);
  EXPECT_EQ(levels[0]->Level, 3u);
  EXPECT_EQ(levels[0]->Rewards.Count(), 1);
  const SeasonPassLevel& second = *levels[1];
  ASSERT_EQ(second.Rewards.Count(), 2);
  EXPECT_TRUE(second.IsRecommended() && !levels[0]->IsRecommended());
  EXPECT_TRUE(second.IsObtained(*second.Rewards[0], 2));
  EXPECT_FALSE(second.IsObtained(*second.Rewards[1], 2));
  EXPECT_FALSE(second.IsObtained(*second.Rewards[0], 1));
  pass.IsPremium = true;
  auto bought = SeasonPass::RewardLevels(pass)[1];
  EXPECT_TRUE(bought->IsObtained(*bought->Rewards[1], 2));
}

TEST_F(SeasonPassTest, ItsLastLevelIsCompleteAndItsSaleEnds) {
  auto second = SeasonPass::ProgressOf("spring", 2, 150);
  EXPECT_EQ(std::tuple(second.exp, second.levelExp, second.fraction), std::tuple(150u, 300u, 0.5f));
  for (std::uint32_t level : {3u, 4u}) {
    auto last = SeasonPass::ProgressOf("spring", level, 20);
    EXPECT_TRUE(last.IsComplete());
    EXPECT_EQ(last.exp, 0u);
    EXPECT_EQ(last.fraction, 1);
  }
  EXPECT_EQ(SeasonPass::Price("spring"), 980u);
  EXPECT_TRUE(SeasonPass::IsPremiumOnSale("spring"));
  EXPECT_TRUE(SeasonPass::IsPremiumOffered({.SeasonPassId = "spring", .Level = 1}));
  EXPECT_FALSE(SeasonPass::IsPremiumOffered({.SeasonPassId = "spring", .Level = 1, .IsPremium = true}));
  EXPECT_FALSE(SeasonPass::IsPremiumOffered({.SeasonPassId = "spring"})) << "the servers haven't told";
  SetServerTime(251);
  EXPECT_FALSE(SeasonPass::IsPremiumOnSale("spring"));
}

TEST_F(SeasonPassTest, ItsSaleEndsWithTheTournamentAndTheFirstLevelComesWithABattle) {
  FillTable<MasterQuestBattleArenaNode>("Id | SeasonPass\nfirst | spring");
  auto tournament = New<QuestNodeInfo>();
  tournament->NodeInfo->Id = "first";
  tournament->NodeInfo->EndDate = 200;
  auto entry = New<QuestListEntry>();
  entry->NodeList.Add(tournament);
  state.quests->battleArenaQuestList.Add(entry);
  for (auto [time, isOnSale] : {std::pair{200, true}, {201, false}}) {
    SetServerTime(time);
    EXPECT_EQ(SeasonPass::IsPremiumOnSale("spring"), isOnSale) << time;
  }
  EXPECT_EQ(SeasonPass::RewardedLevel({.Level = 1}), 0u);
  EXPECT_EQ(SeasonPass::RewardedLevel({.Level = 1, .Exp = 10}), 1u);
  EXPECT_EQ(SeasonPass::RewardedLevel({.Level = 2}), 2u);
}

TEST_F(SeasonPassTest, ATournamentMayHaveNone) {
  for (const char* id : {"なし", ""}) {
    EXPECT_FALSE(SeasonPass::Exists(id) || SeasonPass::IsPremiumOnSale(id));
    EXPECT_EQ(SeasonPass::RewardLevels({.SeasonPassId = id}).Count(), 0);
    EXPECT_TRUE(SeasonPass::ProgressOf(id, 1, 0).IsComplete());
    EXPECT_EQ(SeasonPass::Price(id), 0u);
  }
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
