// The other players in a tower: how far they are, and what they lend.
#pragma once
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

// After a cleared floor: the friends and the player himself where he has just passed one of them, else nobody. Beyond
// the top there is nothing to compare.
Array<Ref<CommonTowerSummary>> FriendsIfPassed(const Player& player, const TowerRun& run);
Array<Ref<CommonRaidRentalPartyInfo>> SupportPartiesOf(const TowerRun& run);
CommonRaidGroupInfo RaidGroupOf(const Player& player, const TowerRun& run);  // another one every day

// Sends what the last month's ranking by defeat points and the race to the top have earned.
void PayTowerRanks(Player& player);

}  // namespace velden::sandbox
