// The calls of quest orders.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputOrderReceive;

struct QuestOrderRequest {
  Ref<AnyCall> Orders() const;                                     // into VeldenManager's questOrderList
  Ref<AnyCall> ChooseDifficulty(std::uint32_t difficulty) const;   // of the next orders
  static Call<OutputOrderReceive> Receive(const String& questId);  // the state learns of it from the next Orders
};

}  // namespace velden
