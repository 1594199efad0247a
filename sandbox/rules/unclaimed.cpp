#include "sandbox/rules/unclaimed.h"

#include "api/box/presents.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/tower_others.h"
#include "state/economy/rewards.h"

namespace velden::sandbox {

void SendUnclaimed(Player& player) {
  std::uint64_t today = Current(Period::DAY).start, lastDay = std::exchange(player.day, today);
  if (lastDay == today) return;
  player.presents.RemoveAll([](auto& present) { return present->ExpireAt < Now(); });
  Rewards owed;
  auto add = [&](const Items& items) {
    for (const Item& item : items) owed.Add(item.type, item.id, item.amount);
  };
  if (lastDay) add(TakeUnclaimedMissions(player, lastDay));
  add(TakeUnclaimedOrders(player));
  add(RenewDisasters(player));
  player.SendPresent(ItemsOf(owed.Items()), UnclaimedMessage);
  PayTowerRanks(player);
}

}  // namespace velden::sandbox
