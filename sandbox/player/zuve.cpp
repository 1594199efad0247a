#include "sandbox/player/zuve.h"

#include "frame/screens/ui_utility.h"
#include "master/missions/campaign_missions.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/player/special_passes.h"
#include "sandbox/rules/missions.h"
#include "state/economy/special_pass_common.h"
#include "state/economy/zuve_points.h"
#include "state/velden_manager.h"

namespace velden::sandbox {

void PayAndEarnZuve(Player& player, const Items& price) {
  VeldenManager::state->zuvePointBonusRate = ZuvePointBonus(player);
  for (const Item& paid : price) {
    if (paid.type != EnumItemType::ORB) {
      player.Take({paid});
      continue;
    }
    TakeOrbs(player, paid);
    player.Give({{EnumItemType::ZUVE_POINT, ZuvePointCommon::OrdinaryId, ZuvePointCommon::PointsFor(paid.amount)}});
  }
}

Item MoveToSeasonPool(Item gift) {
  if (gift.type != EnumItemType::ZUVE_POINT || !ZuvePointCommon::IsLimited(gift.id)) return gift;
  for (auto& pool : MasterZuvePointGameMissionGroup::Instance().Records())
    if (pool.Id.StartsWith("season_") && TimeWindow{pool.StartDate, pool.EndDate}.Contains(Now())) gift.id = pool.Id;
  return gift;
}

void ExpireZuvePoints(Player& player) {
  player.items.RemoveAll([](auto& held) {
    if (held->type != EnumItemType::ZUVE_POINT || !ZuvePointCommon::IsLimited(held->id)) return false;
    auto pool = MasterZuvePointGameMissionGroup::Instance().Find(held->id);
    return !pool || pool->PointEndDate < Now();
  });
}

std::uint32_t DiscountedZuvePrice(const Player& player, std::uint32_t points) {
  return SpecialPassCommon::Discounted(points, SpecialPassEffectsOf(player).ZuvePointDiscountRate);
}

}  // namespace velden::sandbox
