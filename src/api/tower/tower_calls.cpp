// The calls of the tower and of its raids.
#include "api/tower/tower_calls.h"

#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower.h"
#include "api/tower/tower_debug_calls.h"
#include "net/api_registry.h"
#include "net/codec/resolver.h"

namespace velden {

VELDEN_API(TowerList)
VELDEN_API(TowerStart)
VELDEN_API(TowerProgress)
VELDEN_API(TowerEnd)
VELDEN_API(TowerResource)
VELDEN_API(TowerRentalPartyDelete)
VELDEN_API(TowerRentalPartyReward)
VELDEN_API(TowerUserLogList)
VELDEN_API(TowerStaminaBuy)
VELDEN_API(TowerStaminaUse)
VELDEN_API(TowerSupportList)
VELDEN_API(TowerSupportExecute)
VELDEN_API(TowerTopClimber)
VELDEN_API(TowerFriendProgress)
VELDEN_API(TowerRankingDefeatMyRank)

VELDEN_API(RaidProgress)
VELDEN_API(RaidResource)
VELDEN_API(RaidBattleStart)
VELDEN_API(RaidBattleEnd)
VELDEN_API(RaidBattleResult)
VELDEN_API(RaidBattleResultEnd)
VELDEN_API(RaidBattleRetire)
VELDEN_API(RaidRewardDefeatReceive)
VELDEN_API(RaidStaminaBuy)
VELDEN_API(RaidStaminaUse)

VELDEN_API(TowerDebugAddDummyUsersToGroup)
VELDEN_API(TowerDebugAddTopClimber)
VELDEN_API(TowerDebugChangeTowerBlessActiveTime)
VELDEN_API(TowerDebugDefeatRankingAddUser)
VELDEN_API(TowerDebugDefeatRankingDelete)
VELDEN_API(TowerDebugDefeatRankingRank)
VELDEN_API(TowerDebugDefeatRankingScore)
VELDEN_API(TowerDebugDefeatRankingShow)
VELDEN_API(TowerDebugDeleteRentalParty)
VELDEN_API(TowerDebugDeleteTopClimber)
VELDEN_API(TowerDebugEncounterBless)
VELDEN_API(TowerDebugEncounterFriend)
VELDEN_API(TowerDebugEncounterRaidBoss)
VELDEN_API(TowerDebugEncounterTreasure)
VELDEN_API(TowerDebugFloorSet)
VELDEN_API(TowerDebugRentedPartyNum)
VELDEN_API(TowerDebugSetRentalParty)
VELDEN_API(TowerDebugShowProgress)
VELDEN_API(TowerDebugStaminaSet)
VELDEN_API(TowerDebugTowerRankingDelete)
VELDEN_API(TowerDebugTowerRankingShow)

VELDEN_API(RaidDebugCreateRaidBoss)
VELDEN_API(RaidDebugCreateSoloRaidBoss)
VELDEN_API(RaidDebugClearReceptionTime)
VELDEN_API(RaidDebugSetGroupDefeatNum)
VELDEN_API(RaidDebugSetGroupExpiredTime)
VELDEN_API(RaidDebugStaminaSet)

VELDEN_RECORDS(CommonRaidDamageRankingInfo)

}  // namespace velden
