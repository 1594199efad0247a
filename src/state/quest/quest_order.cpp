#include "state/quest/quest_order.h"

#include "engine/objects/log.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Match>
std::uint32_t CountOrders(Match match) {
  auto& orders = VeldenManager::state->quests->questOrderList;
  return static_cast<std::uint32_t>(std::count_if(orders.data(), orders.dataEnd(), match));
}

}  // namespace

Ref<QuestOrder> QuestOrder::FindOrder(const String& questId, std::uint32_t category) {
  auto* found = VeldenManager::state->quests->questOrderList.Find(
      [&](auto& order) { return order->questId == questId && order->questCategory == category; });
  return found ? *found : nullptr;
}

bool QuestOrder::HasNoOpenOrder(const String& questId, std::uint32_t category) {
  auto order = FindOrder(questId, category);
  return !order || order->IsClear();
}

std::uint32_t QuestOrder::OrderCount() {
  return static_cast<std::uint32_t>(VeldenManager::state->quests->questOrderList.Count());
}
std::uint32_t QuestOrder::CountNotReceived() {
  return CountOrders([](auto& order) { return !order->isReceived; });
}
std::uint32_t QuestOrder::CountReceivable() {
  return CountOrders([](auto& order) { return order->IsClear() && !order->isReceived; });
}

void QuestOrder::WriteToLog() {
  const String line = std::string(48, '-');
  int index = 0;
  for (auto& order : VeldenManager::state->quests->questOrderList) {
    Log::Error(Format("オーダー{0} 【{1}】", index++, order->questId));
    Log::Error(line);
    Log::Error(Format("クリア回数：{0}/{1}", order->clearNum, order->targetClearNum));
    Log::Error(Format("報酬受け取り：{0}", order->isReceived));
    Log::Error(line);
  }
  Log::Error(std::string(51, '='));
}

}  // namespace velden
