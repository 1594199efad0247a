// What a login tells about the group ranking.
#pragma once
#include "api/ranking/combat_power.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Who has joined once takes part in every period in which he logs in. A result's rewards go to the present box when the
// next period begins to form.
Ref<CommonCombatPowerGroupRankingInfo> AdvanceGroupRanking(Player& player);

}  // namespace velden::sandbox
