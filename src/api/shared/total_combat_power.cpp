#include "api/shared/total_combat_power.h"

#include "state/velden_manager.h"

namespace velden {

void SetTotalCombatPowers(const TotalCombatPowers& powers) {
  VeldenState& state = *VeldenManager::state;
  state.maxTotalCombatPower = powers.highest;
  state.totalPowerBeforeGrowth = powers.before;
  state.totalPowerAfterGrowth = powers.after;
}

}  // namespace velden
