#include "state/economy/zuve_points.h"

#include <gmock/gmock.h>

#include "basics/define.h"
#include "economy/zuve/zuve_point_expiry.h"
#include "master/enums/items.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "master/testing/fill_table.h"
#include "state/home/mission_info.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class ZuvePointsTest : public testing::Test, protected Game {
 protected:
  ZuvePointsTest() { FillTable<MasterZuvePointGameMissionGroup>("Id | PointEndDate\na | 1000000\nb | 1000000"); }
  void HoldPools() {
    state.items->amountsByType[EnumItemType::ZUVE_POINT] = {
        {"通常", 120}, {"a", 30}, {"b", 0}, {"なし", 1}, {"unknown", 4}};
  }
};

TEST_F(ZuvePointsTest, SplitsTheHoldingsIntoOrdinaryAndLimitedPools) {
  EXPECT_FALSE(ZuvePointCommon::GetZuvePointAmountInfo());
  EXPECT_TRUE(ZuvePointCommon::GetPools().IsNull());
  EXPECT_EQ(ZuvePointExpiry::EndingSoon().Count(), 0);

  HoldPools();
  auto amounts = ZuvePointCommon::GetZuvePointAmountInfo();
  EXPECT_EQ(amounts->TotalAmount, 155);
  EXPECT_EQ(amounts->OrdinaryAmount, 121);
  EXPECT_EQ(amounts->LimitedAmount, 34);
  auto pools = ZuvePointCommon::GetPools();
  ASSERT_EQ(pools.Count(), 5);
  EXPECT_EQ(pools[1]->ValidUntil, 1000000);
  EXPECT_EQ(pools[4]->ValidUntil, Common::Define::NoEnd().unixSeconds);
  EXPECT_FALSE(*MasterLoading::hasErrors);

  EXPECT_EQ(ZuvePointCommon::CappedAmountText(999999), "999999");
  EXPECT_EQ(ZuvePointCommon::CappedAmountText(1000000), "999999+");
}

TEST_F(ZuvePointsTest, SpentOrbsBringPointsAndABonusMore) {
  EXPECT_EQ(ZuvePointCommon::PointRate(), Rate::WithBonus(0));
  EXPECT_EQ(ZuvePointCommon::PointsFor(25), 2);
  state.zuvePointBonusRate = 5000;
  EXPECT_EQ(ZuvePointCommon::PointRate().Text(), "1.5");
  EXPECT_EQ(ZuvePointCommon::BonusPercent(), 50);
  EXPECT_EQ(ZuvePointCommon::PointsFor(25), 3);
  EXPECT_EQ(ZuvePointCommon::PointsWithoutBonus(25), 2);
}

TEST_F(ZuvePointsTest, WarnsInTheLastThreeDaysAndOnceForEachEndDate) {
  HoldPools();
  for (auto [secondsLeft, count] : {std::pair{3 * 86400 + 1, 0}, {3 * 86400, 1}, {0, 0}, {1, 1}}) {
    SetServerTime(1000000 - secondsLeft);
    EXPECT_EQ(ZuvePointExpiry::EndingSoon().Count(), count) << secondsLeft;
  }
  auto isDue = [] { return ZuvePointExpiry::IsWarningDue(ZuvePointExpiry::EndingSoon()); };
  EXPECT_TRUE(isDue());
  ZuvePointExpiry::NoteAsWarned(ZuvePointExpiry::EndingSoon());
  EXPECT_FALSE(isDue());
  FillTable<MasterZuvePointGameMissionGroup>("Id | PointEndDate\na | 1000500");
  EXPECT_TRUE(isDue());
}

TEST_F(ZuvePointsTest, ListsOpenMissionsFirstAndAmongThemThoseWithATerm) {
  FillTable<MasterGameMissionZuvePoint>("Id | DisplayName\nd | 五回勝つ");
  auto mission = [](const char* id, std::uint32_t progress) {
    return New<GameMissionZuvePointRecord>(id, progress, 5u, progress >= 5);
  };
  auto endless = New<GameMissionZuvePointInfo>(), limited = New<GameMissionZuvePointInfo>();
  endless->End = static_cast<std::uint64_t>(Common::Define::NoEnd().unixSeconds);
  endless->GameMissionListArray = {mission("a", 5), mission("b", 0)};
  limited->End = endless->End - 1;
  limited->GameMissionListArray = {mission("c", 6), mission("d", 3), mission("e", 1)};
  auto undated = New<GameMissionZuvePointInfo>();
  undated->GameMissionListArray = {mission("f", 0)};
  state.missions->zuvePointMissions = {endless, undated, limited};

  std::vector<std::string> shown;
  for (auto& info : ZuvePointCommon::GetZuvePointMissionList())
    shown.push_back((info->RecordId + info->DisplayName + " " + info->ProgressText()).str());
  EXPECT_THAT(shown, testing::ElementsAre("d五回勝つ 3/5", "e 1/5", "b 0/5", "f 0/5", "c 達成", "a 達成"));
}

}  // namespace
}  // namespace velden
