#include <gtest/gtest.h>

#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "basics/utility.h"
#include "frame/testing/game_stage.h"
#include "master/ranking/combat_power.h"
#include "master/system/constants.h"
#include "master/testing/fill_table.h"
#include "players/ranking/group_ranking_modals.h"
#include "players/ranking/power_group_ranking.h"
#include "players/ranking/power_ranking_entries.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Grades = PowerGroupRanking;

class GroupGradesTest : public testing::Test {
 protected:
  void SetUp() override { FillTable<MasterCombatPowerGrade>("Grade | UpperRank\n1 | 1\n2 | 11\n3 | 51"); }
  static void SetUpTimes(const char* start) {
    FillTable<MasterConfig>(std::string(R"(ConstName:EnumConfig | Value | ValueText
      COMBAT_POWER_GROUP_RANKING_RECEPT_WEEK       | 0  |
      COMBAT_POWER_GROUP_RANKING_RECEPT_START_TIME | 0  | 12:00:00
      COMBAT_POWER_GROUP_RANKING_RECEPT_TIME       | 48 |
      COMBAT_POWER_GROUP_RANKING_START_WEEK        | 1  |
      COMBAT_POWER_GROUP_RANKING_START_TIME        | 0  | 00:00:00
      COMBAT_POWER_GROUP_RANKING_ITSELF_START_TIME | 0  | )") +
                            start);
  }
  Stage stage;
};

TEST_F(GroupGradesTest, ARankAndAnIdHaveANamedGrade) {
  for (auto [rank, name] : {std::pair{0u, "SSS"}, {1u, "SSS"}, {10u, "SSS"}, {11u, "SS"}, {51u, "S"}, {99'999u, "S"}})
    EXPECT_EQ(Grades::GradeNameOfRank(rank), name) << rank;
  EXPECT_EQ(Grades::GradeNameOf(2), "SS");
  EXPECT_EQ(Grades::GradeNameOf(9), "AAA") << "after the last row";
  EXPECT_EQ(Grades::GradeNameAt(10), "E");
}

TEST_F(GroupGradesTest, TheWindowToJoinMayOpenBeforeThePeriod) {
  constexpr std::uint64_t Start = 1'790'000'000, Hour = 3'600;
  SetUpTimes("2024/01/01 05:00:00 +09:00");
  EXPECT_EQ(Grades::JoinStart(Start), Start - 12 * Hour);
  EXPECT_EQ(Grades::JoinEnd(Start), Start + 36 * Hour);
  EXPECT_EQ(Grades::FirstRankingStart(), 1'704'052'800u);
  SetUpTimes("2024/01/01 05:00:00 -02:30");
  EXPECT_EQ(Grades::FirstRankingStart(), 1'704'094'200u);
  SetUpTimes("2024/01/01 05:00:00");
  EXPECT_EQ(static_cast<std::int64_t>(Grades::FirstRankingStart()), DateTime::At(2024, 1, 1, 5).unixSeconds);
  EXPECT_EQ(Grades::PowerToJoin(), 50'000u) << "where no row says otherwise";
}

TEST_F(GroupGradesTest, WhoComesInTheLastSecondStillJoins) {
  constexpr std::uint64_t Start = 1'790'000'000, Hour = 3'600, Opens = Start - 12 * Hour, Closes = Start + 36 * Hour;
  auto canJoinAt = [](std::uint64_t now) {
    Utility::SetServerTime(now);
    return Grades::CanJoin(Start);
  };
  SetUpTimes("2024/01/01 05:00:00 +09:00");
  EXPECT_FALSE(canJoinAt(Opens - 1) || canJoinAt(Closes + 1));
  EXPECT_TRUE(canJoinAt(Opens) && canJoinAt(Closes));
  SetUpTimes("2100/01/01 05:00:00 +09:00");
  EXPECT_FALSE(canJoinAt(Closes)) << "before there are any rankings";
}

TEST_F(GroupGradesTest, TheLatestRewardsOfAPeriodHold) {
  FillTable<MasterCombatPowerGroupRankingReward>(R"(Id | Grade | Start | UpperRank
    old  | 1 | 100 | 1
    new  | 1 | 200 | 1
    new  | 1 | 200 | 2
    next | 1 | 300 | 1)");
  auto ids = [](TimeWindow period) {
    std::string found;
    for (auto* reward : Grades::RewardsOf(1, period)) found += reward->Id.str() + " ";
    return found;
  };
  EXPECT_EQ(ids({150, 180}), "old ");
  EXPECT_EQ(ids({250, 280}), "new new ");
  EXPECT_EQ(ids({300, 380}), "next ");
  EXPECT_EQ(ids({50, 90}), "");
}

TEST(PowerRankingList, HasAsManyPagesAsAreRanked) {
  auto pages = [](std::uint32_t count, std::uint32_t ranked, std::int32_t perPage = 100) {
    PowerRankingList list;
    list.PageInfo = New<CommonAllPageInfo>(CommonAllPageInfo{.Count = count, .PerPage = perPage});
    list.LastRank = ranked;
    return list.LastPage();
  };
  EXPECT_EQ(pages(300, 1'000), 3u);
  EXPECT_EQ(pages(301, 1'000), 4u);
  EXPECT_EQ(pages(5'000, 200), 2u);
  EXPECT_EQ(pages(5'000, 0), 50u) << "all are ranked";
  EXPECT_EQ(pages(0, 1'000), 1u);
  EXPECT_EQ(pages(300, 1'000, 0), 1u);
}

TEST(PowerRankingList, RanksWhoIsBetterThanItsLimits) {
  using enum PowerRankingKind;
  PowerRankingList list;
  list.LastRank = 1'000;
  list.HighestUnrankedPower = 50;
  for (auto [type, rank, power, isOut] : {std::tuple{ALL, 1'000u, 51u, false},
                                          {ALL, 1'001u, 51u, true},
                                          {ALL, 1'000u, 50u, true},
                                          {ALL, 0u, 51u, true},
                                          {FRIEND, 1'001u, 50u, false}})
    EXPECT_EQ(list.RowOf(New<CommonCombatPowerRankingInfo>(
                             CommonCombatPowerRankingInfo{.MaxTotalCombatPower = power, .Rank = rank}),
                         type)
                  .IsUnranked,
              isOut)
        << rank << " " << power;
}

TEST(PowerGroupRankingEndModal, PromisesNoRewardsWhereThereAreNone) {
  GameStage stage;
  FillTable<MasterCombatPowerGrade>("Grade | UpperRank\n1 | 1");
  auto result = New<CommonCombatPowerGroupRankingResultInfo>(
      CommonCombatPowerGroupRankingResultInfo{.Rank = 50, .Grade = 1, .Start = 100, .End = 200});
  VeldenManager::state->groupRanking->GroupRankingResultInfo = result;
  for (auto& rewards : {Array<Ref<CommonAllItem>>(), Array<Ref<CommonAllItem>>::OfLength(2)}) {
    result->RewardsArray = rewards;
    Ptr modal = Templates::Create<GroupRankingEndModal>(GroupRankingEndModal::PREFAB, stage.canvas);
    modal->Open();
    stage.WaitUntil([&] { return modal->IsModalOpen(); });
    EXPECT_EQ(stage.TextOf("_rankingText"), "50");
    EXPECT_FALSE(stage.IsShown("報酬はプレゼントボックスに届いています。"));
    stage.Tap("閉じる");
    stage.WaitUntil([&] { return !modal; });
  }
}

}  // namespace
}  // namespace velden
