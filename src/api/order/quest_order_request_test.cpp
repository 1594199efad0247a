#include "api/order/quest_order_request.h"

#include "api/order/order_calls.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"
#include "state/testing/game.h"

namespace velden {

namespace {

TEST(QuestOrderRequestTest, NumbersTheOrdersAndKeepsTheChosenDifficulty) {
  using Order = CommonQuestOrder;
  using enum EnumQuestOrderDifficulty;
  Game game;
  auto& orders = game.state.quests->questOrderList;
  auto request = QuestOrderRequest::Orders();
  EXPECT_EQ(request->body, "");
  auto first = New<Order>(
      Order{.OrderType = 2, .ClearCount = 1, .ClearGoal = 3, .RewardListArray = {New<CommonAllItem>(1u, "orb", 5u)}});
  auto answer = New<OutputOrderList>(OutputOrderList{{first, New<Order>(5u), nullptr, New<Order>(3u)}, 3});
  Answer(request, answer);
  ASSERT_EQ(orders.Count(), 3);
  EXPECT_EQ(std::tuple(orders[0]->orderIndex, orders[1]->orderIndex, orders[2]->orderIndex), std::tuple(1u, 0u, 2u));
  EXPECT_FALSE(orders[0]->IsClear());
  EXPECT_EQ(orders[0]->itemList[0]->Amount, 5);

  answer->Difficulty = 1;
  first->RewardListArray[0] = nullptr;
  EXPECT_THROW(Answer(request, answer), BrokenData);
  EXPECT_THROW(Answer(request, New<OutputOrderList>(nullptr, 9u)), BrokenData);
  EXPECT_EQ(orders.Count(), 3);
  EXPECT_EQ(game.state.quests->orderDifficultyToday, HARD);

  Answer(request, New<OutputOrderList>(nullptr, 1u));
  EXPECT_EQ(orders.Count(), 0);
  EXPECT_EQ(game.state.quests->orderDifficultyToday, EASY);
  EXPECT_EQ(game.state.quests->orderDifficultyNext, HARD);
}

}  // namespace

}  // namespace velden
