// How the screens sort and describe the player's orders.
#pragma once
#include "state/quest/quest_order.h"

namespace velden {

struct DateTime;

// First those to be received, then those in progress, the one for completing all, and those received.
void SortOrders(const List<Ref<QuestOrder>>& orders);

Ref<QuestOrder::QuestInfo> QuestOfOrder(const QuestOrder& order);  // null: it names no quest

String OrderDifficultyText(const QuestOrder& order, const QuestOrder::QuestInfo& quest);  // "Hard"; empty: it has none
String OrderRateText(std::uint32_t rate);                                                 // "1.5倍"
String OrderUpdateTimeText(DateTime now);  // the time until five in the morning

}  // namespace velden
