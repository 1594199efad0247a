// The calls of quest orders.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputOrderRecieve;

struct QuestOrderRequest {
  Ref<RequestTask> OrderListRequest() const;                                // into VeldenManager's questOrderList
  Ref<RequestTask> OrderDifficultyRequest(std::uint32_t difficulty) const;  // of the next orders
  static Call<OutputOrderRecieve> Receive(const String& questId);           // shows in the list that follows it
};

}  // namespace velden
