// What a login says about the group ranking.
#pragma once
#include "api/ranking/combat_power.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

// A player who has joined once takes part in every period in which he logs in. A period's rewards go to the present box
// when the groups of the next one are formed.
Ref<CommonCombatPowerGroupRankingInfo> AdvanceGroupRanking(Player& player);

}  // namespace velden::sandbox
