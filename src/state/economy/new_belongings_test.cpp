#include "state/economy/new_belongings.h"

#include <gtest/gtest.h>

#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using enum EnumItemType;

class NewBelongingsTest : public testing::Test, protected Game {
 protected:
  NewBelongingsTest() {
    FillTable<MasterRider>("Id | MasterRiderRarityId\naoi | 4\nmio | 4");
    FillTable<MasterRiderRarity>("Id | RiderGemAmount\n4 | 10");
    state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.Rider = "aoi"}));
  }
  void Receive(EnumItemType type, const char* id, std::uint32_t amount) {
    auto& amounts = state.items->amountsByType[type];
    if (amounts.IsNull()) amounts = Dictionary<String, std::uint32_t>::Empty();
    amounts[id] += amount;
  }
};

TEST_F(NewBelongingsTest, OfAnOwnedRiderHisGemsHaveToCome) {
  Rewards gift;
  gift.Add(RIDER, "aoi", 1);
  gift.Add(RIDER, "mio", 1);
  gift.Add(EMBLEM, "first_step", 1);
  for (auto [gems, presents, isLacking] : {std::tuple(10u, 1u, false), {4u, 1u, true}, {4u, 0u, false}}) {
    NewBelongings news;
    Receive(RIDER_GEM, "aoi", gems);
    state.missions->newPresentCount += presents;
    EXPECT_EQ(news.HaveOverflowed(gift), isLacking) << gems << " " << presents;
  }
}

TEST_F(NewBelongingsTest, ARewardHasComeThoughAsMuchWasPaidForIt) {
  Rewards reward;
  reward.Add(CURRENCY, "クレル", 1000);
  for (std::uint32_t received : {1000, 999}) {
    state.items->amountsByType[CURRENCY] = {{"クレル", 5000u}};
    NewBelongings news;
    news.NotePaid(CURRENCY, "クレル", 1850);
    state.items->amountsByType[CURRENCY]["クレル"] = 5000 - 1850 + received;
    ++state.missions->newPresentCount;
    EXPECT_EQ(news.HaveOverflowed(reward), received < 1000) << received;
    EXPECT_EQ(news.SinceThen().Items()[0]->Amount, received);
  }
}

}  // namespace
}  // namespace velden
