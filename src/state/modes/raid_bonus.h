// The chosen stamina bonus multiplies what a battle against a guardian dragon costs, and how many blessings can be used
// in it. Only whole multiples count.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct MasterRaidGuardianDragonStaminaBonusRecord;

struct RaidBonus {
  std::uint32_t staminaTimes = 1, blessingTimes = 1;  // 1 also for a floor's dragon, which has no choice

  static RaidBonus Of(const Ref<MasterRaidGuardianDragonStaminaBonusRecord>& choice);  // null: none
  std::uint32_t StaminaCost() const;
  std::uint32_t MostBlessings() const;
};

}  // namespace velden
