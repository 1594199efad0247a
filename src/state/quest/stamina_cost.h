// What a play of a quest costs in stamina, for every screen that shows or takes it.
#pragma once
#include <cstdint>

#include "engine/values/string.h"

namespace velden {

struct QuestRow;

// A campaign on the quest and an unfinished order of it each halve the cost.
struct StaminaCost {
  std::uint32_t full = 0;
  bool isCampaign = false;
  std::uint32_t orderPlays = 0;  // plays that its order still counts; 0 also without an order

  bool IsReduced() const { return isCampaign || orderPlays; }
  std::uint32_t Now() const;
  std::uint32_t AfterOrder() const;  // of each play once the order is done
  String ReductionText() const;      // "スタミナ半減中！"
};

StaminaCost StaminaCostOf(const QuestRow& quest);

}  // namespace velden
