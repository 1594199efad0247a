#include "state/economy/item_totals.h"

#include "state/items_state.h"
#include "state/velden_manager.h"

namespace velden {

std::uint32_t HeldInTotal(EnumItemType type) {
  std::uint64_t total = 0;
  if (auto* items = VeldenManager::state->items->amountsByType.Find(type))
    for (auto& [id, amount] : *items) total += amount;
  return static_cast<std::uint32_t>(std::min<std::uint64_t>(total, UINT32_MAX));
}

}  // namespace velden
