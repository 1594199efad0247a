#include "sandbox/player/zuve.h"

#include "economy/pass/special_pass_common.h"
#include "economy/zuve/zuve_points.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "sandbox/player/passes.h"
#include "sandbox/rules/missions.h"

namespace velden::sandbox {

void PayAndEarnZuve(Player& player, const Items& price) {
  player.Take(price);
  VeldenManager::state->zuvePointValue = static_cast<float>(ZuvePointBonus(player));
  for (const Item& paid : price)
    if (paid.type == EnumItemType::ORB)
      player.Give({{EnumItemType::ZUVE_POINT, ZuvePointCommon::ZUVE_POINT_ID_NORMAL,
                    UiUtility::GetZuvePointFromOrb(static_cast<float>(paid.amount))}});
}

std::uint32_t ZuvePriceFor(const Player& player, std::uint32_t points) {
  return SpecialPassCommon::Discounted(points, PassEffects(player).ZuvePointDiscountRate);
}

}  // namespace velden::sandbox
