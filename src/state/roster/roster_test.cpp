#include "state/roster/roster.h"

#include <gmock/gmock.h>

#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "master/battle/resistances.h"
#include "master/cities/cities.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/home/city_bless_info.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class RosterTest : public testing::Test, protected Game {
 protected:
  static std::string Ids(const List<String>& ids) { return String::Join(" ", ids.ToArray()).str(); }
};

TEST_F(RosterTest, ARidersSkillsFollowTheLevel) {
  FillTable<MasterRider>("Id | MasterRiderActiveSkillTreeId\naoi_5 | tree");
  FillTable<MasterRiderActiveSkillTree>(
      "Id | TreeNo | MasterRiderActiveSkillActionId | LearnLevel\n"
      "tree | 1 | late | 40\ntree | 2 | first | 1\ntree | 3 | second | 10");
  auto rider = RiderInfo::Create(New<CommonBoxRider>("aoi", 5u, "aoi_5", 10u));
  EXPECT_EQ(Ids(rider->LearnedActiveSkillsList), "first second");
  auto copy = RiderInfo::Create(rider);
  RiderInfo::Update(rider, New<CommonBoxRider>("aoi", 5u, "aoi_5", 40u));
  RiderInfo::Update(rider, New<CommonBoxRider>("ren", 5u, "aoi_5", 1u));
  EXPECT_EQ(Ids(rider->LearnedActiveSkillsList), "first second late");
  EXPECT_EQ(Ids(copy->LearnedActiveSkillsList), "first second");
  EXPECT_FALSE(RiderInfo::Create(Ref<CommonBoxRider>()));
}

TEST_F(RosterTest, ATavrinsStatsGrowWithItsLevelAndProficiency) {
  FillTable<MasterTavrin>(
      "Id | MasterTavrinCategoryId | MasterTavrinLevelEffectId | ResistIce\nhomura_5 | summer | curve | weak\nhomura_6 "
      "| summer | curve | other");
  FillTable<MasterTavrinLevelEffect>("Id | Level | Vitality | Attack\ncurve | 1 | 100 | 50\ncurve | 15 | 222 | 50");
  FillTable<MasterTavrinCategory>(
      "Id | ProficiencyReferenceCategory | MasterTavrinProficiencyId | MasterTavrinProficiencyExpId | "
      "TransplantFreeLevel\n"
      "summer | homura | なし | なし | 0\nhomura | なし | p | e | 3");
  FillTable<MasterTavrinProficiencyExp>("Id | Level | Exp\ne | 1 | 0\ne | 3 | 200\ne | 2 | 100");
  FillTable<MasterTavrinProficiency>("Id | Level | Attack\np | 2 | 7\np | 3 | 9");
  FillTable<MasterBattleAttributeResistance>("Id | Rate\nweak | 12000");
  for (auto [exp, level] : {std::pair(50u, 1u), {100u, 2u}, {299u, 2u}, {300u, 3u}, {9999u, 3u}})
    EXPECT_EQ(GrowthRules::ProficiencyLevelFor("summer", exp), level) << exp;

  auto proficiency = TavrinProficiencyInfo::Create(New<CommonSpeciesProficiency>("homura", 10u, 150u));
  EXPECT_FALSE(proficiency->IsTransferFree);
  state.roster->tavrinProficiencyList.Add(proficiency);
  auto stats = TavrinInfo::Create(New<CommonBoxTavrin>(1u, "", "aoi", "summer", 5u, "homura_5", 8u))->Param;
  EXPECT_EQ(stats->Vitality, 160) << "half of 122, rounded as the server rounds it";
  EXPECT_EQ(stats->Attack, 57);
  EXPECT_EQ(UnitStats::TavrinStats("homura_5", 99, true)->Vitality, 222);
  EXPECT_EQ(TavrinProficiencyInfo::GetResistInfo("summer")->ResistIce, 12000);
  EXPECT_FALSE(TavrinProficiencyInfo::GetResistInfo("none")->IsKnown);
  auto all = TavrinProficiencyInfo::CreateAll(
      {New<CommonSpeciesProficiency>("homura"), New<CommonSpeciesProficiency>("summer", 10u, 300u)});
  EXPECT_FALSE(all[0]->ResistParam->IsKnown) << "no tavrin is of this category itself";
  EXPECT_EQ(all[1]->ResistParam->ResistIce, 12000);
  EXPECT_EQ(all[1]->Level, 3);
}

TEST_F(RosterTest, ACitysBlessingReachesTheRankThatItsRidersGive) {
  FillTable<MasterCity>("Id | MasterCityBlessId\nkazeno | k");
  FillTable<MasterCityBless>(
      "Id | Rank | TotalParameter | Vitality | Attack\nk | 1 | 1 | 1 | 1\nk | 2 | 20 | 2 | 2\nk | 3 | 40 | 3 | 4\n"
      "k | 4 | 80 | 9 | 9");
  FillTable<MasterCombatPower>("ParameterTypeId | Coef\n6 | 15000\n1 | 10000\n2 | 1\n3 | 1\n4 | 1");
  auto bless = CityBlessInfo::Create(New<CommonBoxCityBless>("kazeno", true, 35u, 5u));
  EXPECT_EQ(bless->Rank, 3);
  EXPECT_EQ(bless->CombatPower, 5 + 4);
  EXPECT_EQ(CityBlessInfo::Create(New<CommonBoxCityBless>("kazeno", false, 0u, 0u))->Rank, 1);
}

TEST_F(RosterTest, ARiderIsOfferedTheEggsOfTavrinsThatItLacks) {
  Array<Ref<CommonBoxEgg>> eggs{New<CommonBoxEgg>("ridden", 3u, 1u), New<CommonBoxEgg>("stabled", 3u, 1u),
                                New<CommonBoxEgg>("used_up", 4u, 0u), New<CommonBoxEgg>("new", 5u, 2u)};
  state.roster->eggList.Add(New<EggInfo>("homura", eggs));
  state.roster->tavrinsByPerson["aoi"] = {New<TavrinInfo>(TavrinInfo{.Tavrin = "ridden"})};
  auto stacks = EggStack::HatchableBy("aoi", {New<TavrinInfo>(TavrinInfo{.Tavrin = "stabled"})});
  ASSERT_EQ(stacks.Count(), 1);
  EXPECT_EQ(stacks[0]->MasterTavrinId, "new");
  EXPECT_EQ(stacks[0]->Amount, 2u);
}

TEST_F(RosterTest, WhatIsOwnedIsFoundHoweverItsListHasChanged) {
  auto aoi = New<RiderInfo>("aoi", 3u, "aoi_3"), ren = New<RiderInfo>("ren", 3u, "ren_3");
  state.roster->riderList.AddRange(List<Ref<RiderInfo>>{aoi, ren});
  EXPECT_EQ(Owned::Rider("ren_3"), ren);
  state.roster->riderList.Remove(aoi);
  EXPECT_EQ(Owned::Rider("aoi_3"), nullptr);
  EXPECT_EQ(Owned::Rider("ren_3"), ren);
  ren->Rider = "ren_4";
  EXPECT_EQ(Owned::Rider("ren_3"), nullptr);
  EXPECT_EQ(Owned::Rider("ren_4"), ren);
  state.roster->riderList.Clear();
  EXPECT_EQ(Owned::Rider("ren_4"), nullptr);
}

}  // namespace
}  // namespace velden
