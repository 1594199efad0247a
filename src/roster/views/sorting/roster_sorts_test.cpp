#include <gtest/gtest.h>

#include "frame/testing/game_stage.h"
#include "master/battle/resistances.h"
#include "master/cities/cities.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/views/sorting/rider_sorts.h"
#include "roster/views/sorting/roster_keys.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class RosterSortsTest : public testing::Test {
 protected:
  using enum SortType;
  using Use = SortedRiders::Use;

  // The labels differ from the rows' ids.
  RosterSortsTest() {
    FillTable<MasterRiderRarity>("Id | DisplayName\n2 | 二\n4 | 四\n5 | 五");
    FillTable<MasterCity>("Id | DisplayName | SortNumber\nなし | なし | 9\nwind | 風の街 | 2\nlake | 湖の街 | 1");
    FillTable<MasterRiderCategory>(R"(
      Id | SortString | DisplayName | SortNumber | MasterCityId | RoleType
      a  | かん       | カン        | 3          | wind         | 1
      b  |            | ガク        | 1          | lake         | 2
      c  | きり       | キリ        | 2          | wind         | 2)");
    for (auto [category, rarity, level] : {std::tuple("a", 4u, 9u), {"b", 4u, 9u}, {"c", 5u, 9u}, {"a", 5u, 20u}})
      VeldenManager::state->roster->riderList.Add(
          New<RiderInfo>(category, rarity, Format("{0}{1}", category, rarity), level));
  }

  static void Choose(const SortAndFilter& list, SortType sort, const List<String>& labels = List<String>::Empty()) {
    auto filters = list.GetFilterList();
    for (auto& filter : filters) filter->Value = labels.Contains(filter->Key);
    list.SaveSortAndFilter(sort, filters);
  }
  static std::string Ids(const List<Ref<RiderInfo>>& riders) {
    std::string ids;
    for (auto& rider : riders) ids += rider->Rider.view();
    return ids;
  }
  static std::string Shown(SortedRiders list) {
    list.Set(VeldenManager::state->roster->riderList);
    return Ids(list.Shown());
  }

  GameStage stage;
};

TEST_F(RosterSortsTest, RidersAreSortedWithTheirTieBreaksAndFilteredById) {
  struct Case {
    SortType sort;
    List<String> filters;
    const char* shown;
  };
  auto none = List<String>::Empty();
  for (auto& [sort, filters, shown] : {Case{SORT_RARITY, none, "a5c5b4a4"},
                                       {SORT_ID, none, "b4c5a5a4"},
                                       {SORT_NAME, none, "b4a5a4c5"},
                                       {SORT_LEVEL, none, "a5a4b4c5"},
                                       {SORT_LEVEL, {"★五", "★四"}, "a5c5a4b4"},
                                       {SORT_LEVEL, {"★五", "★四", "湖の街", "風の街"}, "a5b4c5a4"},
                                       {SORT_ID, {"風の街", "タイプ・防御"}, "c5"},
                                       {SORT_ID, {"★四", "風の街"}, "a4"}}) {
    Choose(SortedRiders(Use::PARTY), sort, filters);
    EXPECT_EQ(Shown(SortedRiders(Use::PARTY)), shown);
  }
  EXPECT_EQ(Shown(SortedRiders(Use::BUILD_UP)), "a5c5b4a4") << "it has a choice of its own";
  EXPECT_EQ(Ids(SortedRiders::FirstOfEachCategory()), "a4b4c5");
  EXPECT_EQ(Ids(SortedRiders::RarestOfEachCategory()), "a5b4c5");
}

TEST_F(RosterSortsTest, AFilterNamesTheTablesLevelsAndIsStoredAsBefore) {
  FillTable<MasterRiderTrueLimitBreakCondition>("Id | TrueBreakCount | LimitLv\nfirst | 1 | 65\nupper | 2 | 80");
  auto filters = SortedRiders(Use::PARTY).GetFilterList();
  auto* cap = filters.Find([](auto& filter) { return filter->Key == "限界突破の上限Lv99"; });
  ASSERT_TRUE(cap);
  EXPECT_EQ((*cap)->Text(), "真・限界突破Lv80まで");
}

TEST(ReadingKey, OrdersAsADictionaryDoes) {
  const char* names[] = {"Zeta",   "アーロン", "ああわ", "アイ",   "かあと", "カード", "がいと", "キー", "きいろ",
                         "スープ", "すえ",     "ネーロ", "ねおん", "ホーン", "ほかげ", "ンー",   "風"};
  for (std::size_t i = 1; i < std::size(names); ++i)
    EXPECT_LT(roster_keys::ReadingKey(names[i - 1]), roster_keys::ReadingKey(names[i])) << names[i - 1] << names[i];
}

TEST_F(RosterSortsTest, AListThatStopsStoringLeavesTheStoredChoiceAlone) {
  auto tavrin = New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = "m", .Rarity = 3, .Tavrin = "m3"});
  VeldenManager::state->roster->tavrinsByPerson["a"] = {tavrin};
  SortedRiders(Use::TRUST).SaveTavrinFilter(tavrin);

  SortedRiders passing(Use::TRANSFER);
  passing.StopStoring(/*keepsChoice=*/true);
  EXPECT_EQ(Shown(passing), "a5a4");
  passing.SaveTavrinFilter(nullptr);
  Choose(passing, SORT_NAME);
  EXPECT_EQ(Shown(passing), "b4a5a4c5");
  EXPECT_EQ(Shown(SortedRiders(Use::TRUST)), "a5a4");
}

TEST_F(RosterSortsTest, EggsGoByAmountAndByTheDamageTheyWouldTake) {
  FillTable<MasterTavrinRarity>("Id | DisplayName\n3 | 三\n4 | 四");
  FillTable<MasterTavrinCategory>("Id | SortNumber\nx | 2\ny | 1\nz | 3");
  FillTable<MasterTavrin>("Id | ResistFire\nx | weak\ny | weak\nz | strong");
  FillTable<MasterBattleAttributeResistance>("Id | Rate\nweak | 12000\nstrong | 8000");
  auto eggs = SortedEggs({VeldenManager::state->roster->riderList[0]});
  eggs.Set(List<Ref<EggStack>>{New<EggStack>("z", "z", 4u, 2u), New<EggStack>("y", "y", 3u, 5u),
                               New<EggStack>("x", "x", 4u, 5u)});
  auto shown = [&](SortType sort, const List<String>& filters = List<String>::Empty()) {
    Choose(eggs, sort, filters);
    std::string ids;
    for (auto& egg : eggs.Shown()) ids += egg->MasterTavrinId.view();
    return ids;
  };
  EXPECT_EQ(shown(SORT_EGG_COUNT), "xyz");
  EXPECT_EQ(shown(SORT_FIRE_RESISTANCE), "zyx");
  EXPECT_EQ(shown(SORT_RARITY, {"★四"}), "xz");
}

}  // namespace
}  // namespace velden
