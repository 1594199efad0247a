#include "quest/orders/order_view.h"

#include <gtest/gtest.h>

#include "basics/utility.h"

namespace velden {
namespace {

TEST(OrderView, WhatCanBeReceivedComesFirstAndWhatWasReceivedLast) {
  constexpr auto Complete = static_cast<std::uint32_t>(QuestOrder::EnumOrderType::COMPLETE);
  auto orders = List<Ref<QuestOrder>>::Empty();
  for (const QuestOrder& order :
       {QuestOrder{.targetClearNum = 2, .questId = "A"}, QuestOrder{.questId = "B", .isReceived = true},
        QuestOrder{.clearNum = 3, .targetClearNum = 2, .questId = "C"},
        QuestOrder{.orderType = Complete, .questId = "D"}, QuestOrder{.targetClearNum = 1, .questId = "E"}})
    orders.Add(New<QuestOrder>(order));
  SortOrders(orders);
  std::string ids;
  for (auto& order : orders) ids += order->questId.view();
  EXPECT_EQ(ids, "CAEDB");
}

TEST(OrderView, TheTimeToTheUpdateTurnsAtFive) {
  EXPECT_EQ(OrderUpdateTimeText(DateTime::At(2026, 9, 21, 4, 59, 30)), "更新まで 00:00:30");
  EXPECT_EQ(OrderUpdateTimeText(DateTime::At(2026, 9, 21, 5, 0, 0)), "更新まで 00:00:00");
  EXPECT_EQ(OrderUpdateTimeText(DateTime::At(2026, 9, 21, 5, 0, 1)), "更新まで 23:59:59");
}

}  // namespace
}  // namespace velden
