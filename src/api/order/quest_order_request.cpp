#include "api/order/quest_order_request.h"

#include "api/order/order_calls.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "basics/game_day.h"
#include "net/answer_check.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/quest_records.h"

namespace velden {

namespace {

Ref<QuestOrder> QuestOrderOf(const CommonQuestOrder& record) {
  auto order = New<QuestOrder>(QuestOrder{.orderType = record.OrderType,
                                          .requestType = record.RequestType,
                                          .rewardType = record.RewardType,
                                          .clearNum = record.ClearCount,
                                          .targetClearNum = record.ClearGoal,
                                          .questCategory = record.TargetQuestCategory,
                                          .questId = record.TargetQuest,
                                          .isReceived = record.IsReceived,
                                          .dropBonusRate = record.RandomRewardRate,
                                          .proficiencyRate = record.ProficiencyRate,
                                          .kurelRate = record.KurelRate});
  if (!record.RewardListArray.IsNull()) order->itemList.AddRange(record.RewardListArray);
  return order;
}

// A nil list counts as empty, and a nil order is left out.
List<Ref<QuestOrder>> CheckedOrders(const OutputOrderList& answer) {
  auto orders = List<Ref<QuestOrder>>::Empty();
  if (answer.OrdersArray.IsNull()) return orders;
  std::uint32_t number = 1;
  for (auto& record : answer.OrdersArray) {
    if (!record) continue;
    CheckWhole(record, {"RewardListArray"});
    Ref<QuestOrder> order = QuestOrderOf(*record);
    if (!order->IsCompleteOrder()) order->orderIndex = number++;
    orders.Add(order);
  }
  return orders;
}

std::uint32_t NextDifficulty(std::uint32_t today) {
  auto choice = LoadLocal<OrderDifficultyLocalData>();
  bool stillStands = choice->Difficulty && GameDay::Today().Contains(choice->ChosenAt);
  return stillStands ? choice->Difficulty : today;
}

void ApplyOrders(const Ref<OutputOrderList>& answer) {
  CheckThat(answer->Difficulty <= static_cast<std::uint32_t>(EnumQuestOrderDifficulty::HARD),
            "the orders' difficulty is unknown");
  VeldenState& state = *VeldenManager::state;
  Refill(state.quests->questOrderList, CheckedOrders(*answer).ToArray());
  state.quests->orderDifficultyToday = static_cast<EnumQuestOrderDifficulty>(answer->Difficulty);
  if (state.quests->orderDifficultyNext == EnumQuestOrderDifficulty::NONE)
    state.quests->orderDifficultyNext = static_cast<EnumQuestOrderDifficulty>(NextDifficulty(answer->Difficulty));
}

}  // namespace

Ref<AnyCall> QuestOrderRequest::Orders() { return MakeAnyCall<OutputOrderList>(InputOrderList{}, ApplyOrders); }

Call<OutputOrderReceive> QuestOrderRequest::Receive(const String& questId) {
  return MakeCall<OutputOrderReceive>(InputOrderReceive{questId});
}

Ref<AnyCall> QuestOrderRequest::ChooseDifficulty(std::uint32_t difficulty) {
  return MakeAnyCall<OutputOrderDifficulty>(InputOrderDifficulty{difficulty}, [](const auto&) {});
}

}  // namespace velden
