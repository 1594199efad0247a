// The calls of quest orders.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputOrderRecieve;

struct QuestOrderRequest {
  Ref<AnyCall> Orders() const;                                     // into VeldenManager's questOrderList
  Ref<AnyCall> ChooseDifficulty(std::uint32_t difficulty) const;   // of the next orders
  static Call<OutputOrderRecieve> Receive(const String& questId);  // shows in the list that follows it
};

}  // namespace velden
