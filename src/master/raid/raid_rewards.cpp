#include "master/raid/raid_rewards.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRaidGuardianDragonDefeatRewardSet)
VELDEN_TABLE(MasterRaidGuardianDragonDamageRankingRewardSet)
VELDEN_TABLE(MasterRaidGuardianDragonDamageRanking)
VELDEN_TABLE(MasterRaidGuardianDragonStaminaBonus)
VELDEN_TABLE(MasterRaidGuardianDragonDefeatStaminaBackRewardSet)
VELDEN_TABLE(MasterRaidGuardianDragonDefeatStaminaBack)

}  // namespace velden
