// Paying for a build-up of any kind.
#pragma once
#include "roster/build_up/ladder/ladder.h"
#include "sandbox/rule.h"

namespace velden::sandbox {

// Takes the cost of all steps up to `level`. Refuses a level that is already reached, locked or too expensive.
inline void PayForBuildup(Player& player, BuildupLadder ladder, std::uint32_t level) {
  int index = ladder.IndexOf(level);
  bool isShort = index != BuildupLadder::NoStep && ladder.Steps()[index].Status == StepStatus::TOO_EXPENSIVE;
  Require(ladder.Choose(index), isShort ? "アイテムが足りません。" : "そのLvには強化できません。");
  for (auto& item : ladder.Materials().ConsumedItems()) player.Take({{item.ItemType, item.ItemId, item.ConsumeAmount}});
}

}  // namespace velden::sandbox
