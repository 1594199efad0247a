#include "state/roster/unit_stats.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/shared/stats.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/loading.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/home/city_bless_info.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class UnitStatsTest : public testing::Test, protected Game {
 protected:
  UnitStatsTest() {
    FillTable<MasterRider>("Id | MasterRiderCategoryId | MasterRiderLevelEffectId\nrider_aoi | aoi | curve");
    FillTable<MasterRiderCategory>("Id | TrustId | TrustReferenceCategory\naoi | own | ren\nren | other | なし");
    FillTable<MasterRiderLevelEffect>(
        "Id | Level | Vitality | Attack\ncurve | 1 | 1000 | 333\ncurve | 15 | 1122 | 333");
    FillTable<MasterRiderTrust>("Id | TrustLevel | Attack\nown | 0 | 1\nown | 1 | 10\nown | 2 | 100\nother | 1 | 5000");
    FillTable<MasterRiderPotentialTable>("Level | Attack\n1 | 0\n2 | 20\n3 | 30");
    FillTable<MasterTavrin>("Id | MasterTavrinCategoryId | MasterTavrinLevelEffectId\n★3_homura | homura | curve");
    FillTable<MasterTavrinCategory>("Id | MasterTavrinProficiencyId\nhomura | p");
    FillTable<MasterTavrinLevelEffect>("Id | Level | Vitality | Attack\ncurve | 1 | 35 | 7");
    FillTable<MasterTavrinProficiency>("Id | Level | Attack\np | 1 | 0\np | 2 | 3");
    FillTable<MasterCity>("Id | MasterCityBlessId\nkazeno | kazeno");
    FillTable<MasterCityBless>("Id | Rank | TotalParameter | Attack\nkazeno | 2 | 5 | 50\nkazeno | 3 | 40 | 70");
    FillTable<MasterAccessorySlotFrame>("SlotNo | Level\n1 | 1\n2 | 1\n3 | 10");
    FillTable<MasterAccessory>("Id | ParameterTable\nring | ring");
    FillTable<MasterAccessoryParameterTable>("Id | Lv | Attack\nring | 1 | 4\nring | 2 | 8");
    FillTable<MasterCombatPower>("ParameterTypeId | Coef\n6 | 1000\n1 | 2500\n2 | 1\n3 | 1\n4 | 1");
  }

  static Ref<CommonPartyTag> Tag(const char* riderId, const char* tavrinId) {
    return New<CommonPartyTag>(CommonPartyTag{.Rider = New<CommonPartyRider>("aoi", 3u, riderId, 1u),
                                              .Tavrin = New<CommonPartyTavrin>("", "homura", 3u, tavrinId, 1u),
                                              .CityBless = "なし"});
  }
  void OwnAoi(std::uint32_t trust, std::uint32_t potential) {
    state.roster->riderList.Add(
        New<RiderInfo>(RiderInfo{.Rider = "rider_aoi", .Trust = trust, .PotentialLevel = potential}));
  }
  void Equip(const Ref<CommonPartyTag>& tag) {
    state.roster->accessoryList.Add(New<CommonBoxAccessory>("a1", "ring", 1u));
    state.roster->accessoryList.Add(New<CommonBoxAccessory>("a2", "ring", 2u));
    tag->AccessoryArray = {New<CommonBoxAccessorySlot>("a1", 1u), New<CommonBoxAccessorySlot>("なし", 2u),
                           New<CommonBoxAccessorySlot>("a2", 3u)};
  }
};

TEST_F(UnitStatsTest, AStatRisesEvenlyBetweenTwoRows) {
  // Level 8 is half way, but the rise is divided before it is multiplied.
  for (auto [level, vitality] : {std::pair(0u, 0u), {1u, 1000u}, {2u, 1008u}, {8u, 1060u}, {15u, 1122u}, {99u, 1122u}})
    EXPECT_EQ(UnitStats::RiderStats("rider_aoi", level)->Vitality, vitality) << level;
  EXPECT_EQ(100 + UnitStats::GainBetween(100, 90, 1, 11, 6), 95u) << "a falling stat falls";
  EXPECT_EQ(UnitStats::GainBetween(1, 9, 5, 5, 5), 0u);
}

TEST_F(UnitStatsTest, TrustAddsUpAndPotentialDoesNot) {
  EXPECT_EQ(UnitStats::RiderStats("rider_aoi", 1)->Attack, 333u) << "not owned";
  OwnAoi(1, 3);
  EXPECT_EQ(UnitStats::RiderStats("rider_aoi", 1)->Attack, 333u + 11 + 30);
  EXPECT_EQ(UnitStats::RiderStats("rider_aoi", 1, true)->Attack, 333u + 30);
  EXPECT_EQ(UnitStats::RiderStats("rider_aoi", 1, false, true)->Attack, 333u + 11);
  EXPECT_EQ(UnitStats::RiderStatsWith("rider_aoi", 1, 99, 2)->Attack, 333u + 111 + 20);
}

TEST_F(UnitStatsTest, TheTavrinMultipliesTheRiderButNotWhatTheTagCarries) {
  auto tag = Tag("rider_aoi", "★3_homura");
  EXPECT_EQ(UnitStats::TagStats(tag)->Vitality, 1350u);
  EXPECT_EQ(UnitStats::TagStats(tag)->Attack, 357u);

  OwnAoi(1, 2);
  state.roster->tavrinProficiencyList.Add(New<TavrinProficiencyInfo>(
      TavrinProficiencyInfo{.MasterTavrinCategoryId = "homura", .Param = New<CommonAllParameter>(0u, 3u)}));
  state.roster->cityBlessList.Add(New<CityBlessInfo>("kazeno", New<CommonAllParameter>(0u, 50u)));
  tag->CityBless = "kazeno";
  Equip(tag);
  constexpr std::uint32_t Pair = 401;  // 364 and 10 % of it
  EXPECT_EQ(UnitStats::TagStats(tag)->Attack, Pair + 50 + 4);
  EXPECT_EQ(UnitStats::TagStats(tag, true)->Attack, Pair + 4);
  EXPECT_EQ(UnitStats::TagStats(tag, false, true)->Attack, Pair + 50);
  EXPECT_EQ(UnitStats::TagStats("rider_aoi", 1, "★3_homura", 1)->Attack, Pair);
  EXPECT_EQ(UnitStats::TagStats("rider_aoi", 1, 0, 1, "★3_homura", 1, 1, true, "kazeno", 3)->Attack, 358u + 70);
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(UnitStatsTest, AProficiencyMayBeSharedOverTwoSteps) {
  FillTable<MasterTavrinCategory>(R"(
    Id     | ProficiencyReferenceCategory | MasterTavrinProficiencyId
    homura | kogane                       | なし
    kogane | first                        | なし
    first  | なし                         | p)");
  EXPECT_EQ(UnitStats::TavrinStatsWith("★3_homura", 1, 2, /*excludesProficiency=*/false)->Attack, 7u + 3);
}

TEST_F(UnitStatsTest, ASlotAboveTheRidersLevelIsFilledButAddsNothing) {
  auto tag = Tag("rider_aoi", "★3_homura");
  EXPECT_EQ(UnitStats::CountAccessories(tag), 0u);
  Equip(tag);
  EXPECT_EQ(UnitStats::CountAccessories(tag), 2u);
  EXPECT_EQ(UnitStats::CountActiveAccessories(tag), 1u);
  EXPECT_EQ(UnitStats::CountOpenAccessorySlots(tag), 2u);
  EXPECT_EQ(UnitStats::StatsOfAccessories(tag, false)->Attack, 12u);
  tag->Rider->Level = 10;
  EXPECT_EQ(UnitStats::StatsOfAccessories(tag, true)->Attack, 12u);
  state.roster->accessoryList.RemoveAt(0);
  EXPECT_EQ(UnitStats::StatsOfAccessories(tag, true)->Attack, 8u) << "one is sold, the other has moved up";
}

TEST_F(UnitStatsTest, EachTermOfCombatPowerIsRoundedUp) {
  EXPECT_EQ(UnitStats::GetCombatPower(CommonAllParameter{}), 0u);
  EXPECT_EQ(UnitStats::GetCombatPower(CommonAllParameter{10, 1001, 1, 1, 1}), 1u + 251 + 3);
  auto full = Tag("rider_aoi", "★3_homura"), onFoot = Tag("rider_aoi", "なし"), empty = Tag("なし", "なし");
  EXPECT_EQ(UnitStats::GetCombatPower(Array<Ref<CommonPartyTag>>{full, onFoot, empty, nullptr, full}), 2 * (135u + 90));
  EXPECT_EQ(UnitStats::GetCombatPower(Array<Ref<CommonPartyTag>>()), 0u);
  EXPECT_EQ(UnitStats::TagStats(onFoot)->Attack, 333u);
  EXPECT_FALSE(*MasterLoading::hasErrors) << "an empty place is no missing row";

  EXPECT_EQ(UnitStats::GetTagCombatPower(Tag("rider_unknown", "★3_homura")), 0u);
  EXPECT_TRUE(*MasterLoading::hasErrors);
}

TEST_F(UnitStatsTest, ABlessingHasAtLeastItsFirstRank) {
  for (auto [count, rank] : {std::pair(4u, 1u), {5u, 2u}, {39u, 2u}, {40u, 3u}})
    EXPECT_EQ(UnitStats::GetCityBlessRank("kazeno", count), rank) << count;
  EXPECT_EQ(UnitStats::GetCityBlessItemCount("unknown"), 0u);
  EXPECT_FALSE(UnitStats::IsCityBlessActive("unknown"));
}

}  // namespace
}  // namespace velden
