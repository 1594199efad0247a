#include "state/economy/special_pass_common.h"

#include <gmock/gmock.h>

#include "api/home/home.h"
#include "master/passes/special_passes.h"
#include "master/testing/fill_table.h"
#include "state/testing/game.h"
#include "storage/records/shop_records.h"

namespace velden {
namespace {

class SpecialPassTest : public testing::Test, protected Game {
 protected:
  SpecialPassTest() {
    FillTable<MasterSpecialPassPass>("Id | SpecialPassEffect\nfull | full\nendless | endless\nbare | なし\nodd | lost");
    FillTable<MasterSpecialPassDefaultEffect>("Id | SpecialPassEffect\nデフォルト効果 | plain");
    FillTable<MasterSpecialPassEffectContents>(R"(Id | Idx | EffectType:EnumSpecialPassEffectType | RewardItem
      full    | 1 | QUEST_SKIP_NUM_ADD       |
      full    | 2 | ZUVE_POINT_SHOP_DISCOUNT |
      full    | 3 | EVERY_DAY_PRESENT        | rich
      full    | 4 | EVERY_DAY_PRESENT        | small
      endless | 1 | QUEST_SKIP_NO_LIMIT      |
      endless | 2 | EVERY_DAY_PRESENT        | lost
      plain   | 1 | EVERY_DAY_PRESENT        | small)");
    FillTable<MasterSpecialPassRewardItem>("Id | Idx | ItemId\nrich | 2 | herb\nrich | 1 | orb\nsmall | 1 | herb");
  }
  void Offer(const char* id) {
    passes.onSaleSpecialPassesList.Add(
        New<CommonSpecialPassOnSale>(CommonSpecialPassOnSale{.SpecialPassId = id, .StartAt = 100, .EndAt = 200}));
  }
  void Activate(const char* id) { passes.activeSpecialPassesList.Add(New<CommonActiveSpecialPass>(id)); }
  SpecialPassState& passes = *SpecialPassCommon::state;
};

TEST_F(SpecialPassTest, APassIsPromotedForWhatItGivesWhileItIsOnSale) {
  SetServerTime(150);
  for (auto id : {"endless", "bare", "odd", "unknown"}) Offer(id);
  EXPECT_FALSE(SpecialPassCommon::IsNewSkipPassOnSale());
  EXPECT_FALSE(SpecialPassCommon::IsDiscountPassOnSale());

  Offer("full");
  for (auto [time, isOnSale] : {std::pair{99, false}, {100, true}, {201, false}, {200, true}}) {
    SetServerTime(time);
    EXPECT_EQ(SpecialPassCommon::IsNewSkipPassOnSale(), isOnSale) << time;
    EXPECT_EQ(SpecialPassCommon::IsDiscountPassOnSale(), isOnSale) << time;
  }
  Activate("full");
  EXPECT_FALSE(SpecialPassCommon::IsNewSkipPassOnSale());
  EXPECT_TRUE(SpecialPassCommon::IsDiscountPassOnSale());
}

TEST_F(SpecialPassTest, HomeOffersAnExtensionOnceAndTheCheapestPassThreeTimes) {
  constexpr std::uint64_t Day = 86400, Start = 1000 * Day;
  FillTable<MasterSpecialPassPass>("Id | OrbPrice\ndear | 900\ncheap | 500\nsold_out | 100");
  auto sales = SpecialPassLocalData::Sales::Empty();
  for (String id : {"dear", "cheap", "sold_out"})
    sales.Add(New<CommonSpecialPassOnSale>(
        CommonSpecialPassOnSale{.SpecialPassId = id, .CanBuy = id != "sold_out", .EndAt = 2 * Start}));
  SpecialPassLocalData seen;
  seen.Reset();
  SetServerTime(Start);
  EXPECT_FALSE(seen.PassToPromote(sales)) << "the first visit shows all passes";
  seen.EndFirstVisit();

  List<Ref<CommonActiveSpecialPass>> own{New<CommonActiveSpecialPass>("dear", Start + 3 * Day + 1)};
  EXPECT_EQ(seen.PassesToExtend(sales, own).Count(), 0);
  SetServerTime(Start + 1);
  EXPECT_EQ(seen.PassesToExtend(sales, own).Count(), 1);
  seen.MarkExtensionOffered(own[0]);
  EXPECT_EQ(seen.PassesToExtend(sales, own).Count(), 0);

  std::vector<std::uint64_t> days;
  for (std::uint64_t day = 1; day < 200; ++day) {
    SetServerTime(Start + day * Day);
    auto pass = seen.PassToPromote(sales);
    if (!pass) continue;
    EXPECT_EQ(pass->SpecialPassId, "cheap");
    days.push_back(day);
    seen.MarkPromoted();
  }
  EXPECT_EQ(days, (std::vector<std::uint64_t>{30, 60, 90}));
}

TEST_F(SpecialPassTest, ListsEachPassesPresentsBeforeEverybodys) {
  auto presents = [] {
    std::string ids;
    for (auto& item : SpecialPassCommon::DailyPresents()) ids += item->ItemId.str() + " ";
    return ids;
  };
  EXPECT_EQ(presents(), "herb ");
  for (auto id : {"unknown", "bare", "odd", "endless", "full"}) Activate(id);
  EXPECT_EQ(presents(), "orb herb herb ");
  MasterSpecialPassDefaultEffect::Instance().Release();
  EXPECT_EQ(presents(), "orb herb ");
}

TEST_F(SpecialPassTest, RoundsDiscountedPricesUp) {
  struct Price {
    std::uint32_t discount, base, paid;
  };
  for (auto [discount, base, paid] : {Price{0, 16777217, 16777217},
                                      {2000, 300, 240},
                                      {5000, 7, 4},
                                      {9999, 1, 1},
                                      {5000, 0, 0},
                                      {2000, 20'000'010, 16'000'008},
                                      {10000, 0, 1},
                                      {12000, 50, 1}}) {
    passes.specialPassEffects->ZuvePointDiscountRate = discount;
    EXPECT_EQ(SpecialPassCommon::DiscountedPrice(base), paid) << base << " at " << discount;
  }
}

}  // namespace
}  // namespace velden
