// The calls of quest orders.
#pragma once
#include "net/request_task.h"

namespace velden {

struct QuestOrderRequest {
  Ref<RequestTask> OrderListRequest() const;                                // into VeldenManager's questOrderList
  Ref<RequestTask> OrderReceiveRequest(const String& questId) const;        // shows in the list that follows it
  Ref<RequestTask> OrderDifficultyRequest(std::uint32_t difficulty) const;  // of the next orders
};

}  // namespace velden
