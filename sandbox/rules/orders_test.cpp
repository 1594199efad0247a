#include "sandbox/rules/orders.h"

#include <set>

#include "api/order/quest_order_request.h"
#include "api/quest/battle_rewards.h"
#include "basics/id.h"
#include "quest/orders/order_view.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"

namespace velden {
namespace {

using OrderRules = SandboxTest;

TEST_F(OrderRules, OnlyThePlaysThatAnOrderStillNeedsAreCheaperAndRicher) {
  using namespace sandbox;
  LogIn(SeasonedPlayer());
  String id = player.orders[0]->questId;
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive(id)), 400);
  server.game.Change([&](Player& who) {
    const Order& order = *who.orders[0];
    auto quest = QuestFamily::Of(order.category).GetQuest(id);
    EXPECT_EQ(StaminaForPlays(who, *quest, 5), 3 * (quest->StaminaCost / 2) + 2 * quest->StaminaCost);
    auto settled = SettleWin(who, *quest, {.times = 5, .party = who.parties[0]});
    EXPECT_EQ(settled->RewardInfo->OrderKurelAmount, 3 * quest->KurelRewardAmount * (order.rate - 10000) / 10000);
    EXPECT_EQ(settled->TavrinProficiencyInfoArray[0]->OrderRemainNum, 1u) << "the order's last play is among them";
    EXPECT_EQ(SettleWin(who, *quest, {.party = who.parties[0]})->RewardInfo->OrderKurelAmount, 0u);
    EXPECT_EQ(DeedCount(who, Deed::QUEST_ORDER_CLEAR, NoId, Period::WEEK), 1u);
  });
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive(id)), 0);
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive(id)), 400);
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive(NoId)), 400) << "the others are still open";
}

TEST_F(OrderRules, EachDayBringsThreeOpenQuestsAtTheDifficultyChosenBefore) {
  LogIn(SeasonedPlayer());
  ASSERT_TRUE(Send({QuestOrderRequest().ChooseDifficulty(3), QuestOrderRequest().Orders()}));
  EXPECT_EQ(state.quests->orderDifficultyToday, EnumQuestOrderDifficulty::NORMAL);
  std::set<std::string> everOrdered, before;
  for (int day = 0; day < 7; ++day) {
    LetPass(sandbox::Day);
    ASSERT_TRUE(Send({QuestOrderRequest().Orders()}));
    EXPECT_EQ(state.quests->orderDifficultyToday, EnumQuestOrderDifficulty::HARD);
    std::set<std::string> ids;
    for (auto& order : state.quests->questOrderList) ids.insert(order->questId.str());
    EXPECT_EQ(ids.size(), 4u);
    for (const std::string& id : ids) EXPECT_TRUE(id == NoId || !before.contains(id)) << id << " on day " << day;
    everOrdered.insert(ids.begin(), ids.end());
    before = ids;
  }
  EXPECT_GT(everOrdered.size(), 7u);

  server.game.Change([](SandboxPlayer& who) { sandbox::SetBeginnerMissionsReceived(who, 22); });
  ASSERT_TRUE(Send({QuestOrderRequest::Orders()}));
  EXPECT_EQ(state.quests->questOrderList.Count(), 0) << "a beginner's mission opens them";
}

// On Mondays some close at noon.
TEST_F(OrderRules, WhatTheMorningOrdersCanBeDoneInTheEvening) {
  LogIn(SeasonedPlayer());
  auto monday = GameDay::Of(sandbox::Current(sandbox::Period::WEEK).start);
  for (int week = 1; week < 6; ++week) {
    for (int hour : {3, 23}) {
      LetPass(static_cast<std::int64_t>(monday.PlusDays(7 * week).start + hour * 3600 - sandbox::Now()));
      ASSERT_TRUE(Send({QuestOrderRequest::Orders()}));
      server.game.Change([](SandboxPlayer& who) {
        for (auto& order : who.orders)
          if (IsId(order->questId))
            EXPECT_TRUE(who.IsOpen(*QuestFamily::Of(order->category).GetQuest(order->questId)))
                << order->questId.view();
      });
    }
  }
}

TEST_F(OrderRules, NoneAsksForAQuestThatCostsNothing) {
  LogIn(SeasonedPlayer());
  for (int day = 0; day < 30; ++day) {
    LetPass(sandbox::Day);
    ASSERT_TRUE(Send({QuestOrderRequest().ChooseDifficulty(1), QuestOrderRequest().Orders()}));
    for (auto& order : state.quests->questOrderList)
      if (auto quest = QuestOfOrder(*order)) EXPECT_GT(quest->staminaCost, 0u) << order->questId.view();
  }
}

TEST_F(OrderRules, AQuestThatHasLeftTheTablesIsOrderedNoMore) {
  LogIn(SeasonedPlayer());
  player.orders[0]->questId = "last_years";
  player.orders[1]->questId = "yesterdays";
  for (int i : {1, 2}) player.orders[i]->clears = player.orders[i]->goal;
  player.orders[3]->clears = 2;
  ASSERT_TRUE(Send({QuestOrderRequest::Orders()}));
  EXPECT_EQ(state.quests->questOrderList.Count(), 3);
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive("yesterdays")), 0) << "that was fulfilled in time";
  EXPECT_EQ(RefusalOf(QuestOrderRequest::Receive(NoId)), 0) << "all that are left are fulfilled";
  LetPass(sandbox::Day);
  ASSERT_TRUE(Send({QuestOrderRequest::Orders()}));
  EXPECT_EQ(player.orders.Count(), 4) << "yesterday's would come back with its quest";
}

TEST_F(OrderRules, ALuckyWinMakesThemNoHarderThanHisPartiesAreStrong) {
  LogIn(SeasonedPlayer());
  auto hardest = [this] {
    std::uint32_t power = 0;
    for (int day = 0; day < 3; ++day) {
      LetPass(sandbox::Day);
      EXPECT_TRUE(Send({QuestOrderRequest::Orders()}));
      for (auto& order : state.quests->questOrderList)
        if (auto quest = QuestOfOrder(*order)) power = std::max(power, quest->recommendedCombatPower);
    }
    return power;
  };
  std::uint32_t before = hardest();
  server.game.Change([](SandboxPlayer& who) {
    for (auto& party : who.parties)
      for (int i = 1; i < party->tags.Count(); ++i) *party->tags[i] = {};
  });
  EXPECT_LT(hardest(), before);
}

}  // namespace
}  // namespace velden
