#include "sandbox/rules/unclaimed.h"

#include "api/box/presents.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/tower_others.h"
#include "state/economy/rewards.h"

namespace velden::sandbox {

// Drops only what had expired by the day when he last played, since today's clock may be wrong.
static void DropExpired(Player& player, std::uint64_t lastDay) {
  AssumedTime assumedNow(std::min(lastDay, Now()));
  player.presents.RemoveAll([](auto& present) { return present->ExpireAt < Now(); });
  player.passes.RemoveAll([](auto& pass) { return pass->end < Now(); });
  ExpirePaidOrbs(player);
  ExpireZuvePoints(player);
}

void SendUnclaimed(Player& player) {
  if (Current(Period::DAY).Contains(player.day)) return;
  std::uint64_t lastDay = std::exchange(player.day, Current(Period::DAY).start);
  if (lastDay) DropExpired(player, lastDay);
  Rewards owed;
  auto add = [&](const Items& items) {
    for (const Item& item : items) owed.Add(item.type, item.id, item.amount);
  };
  // The middle of the day belongs to the same day in every time zone, in case the player has changed his.
  if (lastDay) add(TakeUnclaimedMissions(player, GameDay::Of(lastDay + Day / 2).start));
  add(TakeUnclaimedOrders(player));
  add(RenewDisasters(player));
  player.SendPresent(ItemsOf(owed.Items()), UnclaimedMessage);
  SendTowerRankRewards(player);
}

}  // namespace velden::sandbox
