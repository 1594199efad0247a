#include "quest/laps/lap_budget.h"

#include <gtest/gtest.h>

#include "master/enums/items.h"
#include "state/items_state.h"
#include "state/quest/quest_data.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

TEST(LapBudgetTest, AnOrderMakesItsRemainingPlaysCheaper) {
  struct Case {
    LapBudget budget;
    std::uint32_t most;
    std::int64_t after;
  };
  for (const Case& each : {
           Case{{.held = 100, .cost = 10}, 10, 0},
           Case{{.held = 95, .cost = 10, .playsOfOrder = 3, .costAfterOrder = 20}, 6, 5},
           Case{{.held = 25, .cost = 10, .playsOfOrder = 3, .costAfterOrder = 20}, 2, 5},
       }) {
    EXPECT_EQ(each.budget.MostPlays(), each.most);
    EXPECT_EQ(each.budget.LeftAfter(each.most), each.after);
    EXPECT_LT(each.budget.LeftAfter(each.most + 1), 0);
  }
}

TEST(LapBudgetTest, CountsInWhatAllowsFewerPlays) {
  World world;
  VeldenState& state = *VeldenManager::state;
  state.items->amountsByType[EnumItemType::QUEST_TICKET] = Dictionary<String, std::uint32_t>::Empty();
  state.items->amountsByType[EnumItemType::QUEST_TICKET]["key"] = 3;
  CurrentQuestCost cost{10, 20, "key", 1, 0, {}, /*OrderPlaysLeft=*/2};

  state.questStaminaAtLastRecovery = 20;
  EXPECT_EQ(LapBudget::Of(cost).countedIn, "スタミナ");
  state.questStaminaAtLastRecovery = 60;
  EXPECT_EQ(LapBudget::Of(cost).countedIn, "チケット");
  EXPECT_EQ(LapBudget::Of(cost).MostPlays(), 3u);  // the stamina's cost after the order doesn't matter for tickets
}

}  // namespace
}  // namespace velden
