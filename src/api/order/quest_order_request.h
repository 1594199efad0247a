// The calls of quest orders.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputOrderReceive;

struct QuestOrderRequest {
  static Ref<AnyCall> Orders();                                    // into VeldenManager's questOrderList
  static Ref<AnyCall> ChooseDifficulty(std::uint32_t difficulty);  // for the next orders
  static Call<OutputOrderReceive> Receive(const String& questId);  // the state shows it after the next Orders
};

}  // namespace velden
