// The other players in a tower: how far they have climbed, and what they lend.
#pragma once
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Call it after a cleared floor. If the player has just passed a friend, it returns all friends and himself, else
// nobody. It is always empty above the top floor.
Array<Ref<CommonTowerPlayerProgress>> FriendsIfPassed(const Player& player, const TowerRun& run);
Array<Ref<CommonRaidSupportParty>> SupportPartiesOf(const TowerRun& run);
CommonRaidGroupInfo RaidGroupOf(const Player& player, const TowerRun& run);  // a new group every day

// Sends the rewards of the last month's ranking by defeat points, and those of the race to the top.
void SendTowerRankRewards(Player& player);

}  // namespace velden::sandbox
