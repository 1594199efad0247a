// The player's orders as their screens need them.
#pragma once
#include "state/quest/quest_order.h"

namespace velden {

struct DateTime;

// Those that can be received, those in progress, the one for completing all, then those received.
void SortOrders(const List<Ref<QuestOrder>>& orders);

Ref<QuestOrder::QuestInfo> QuestOfOrder(const QuestOrder& order);  // null: it names no quest

String OrderDifficultyText(const QuestOrder& order, const QuestOrder::QuestInfo& quest);  // "Hard"; empty: it has none
String OrderRateText(std::uint32_t rate);                                                 // "1.5倍"
String OrderUpdateTimeText(DateTime now);                                                 // until five in the morning

}  // namespace velden
