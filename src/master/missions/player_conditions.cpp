#include "master/missions/player_conditions.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGameMissionConditionRiderLevelTarget)
VELDEN_TABLE(MasterGameMissionConditionRiderTrustLevel)
VELDEN_TABLE(MasterGameMissionConditionShopBuyName)
VELDEN_TABLE(MasterGameMissionConditionShopCategory)
VELDEN_TABLE(MasterGameMissionConditionShopLimited)
VELDEN_TABLE(MasterGameMissionConditionUserCombatPower)
VELDEN_TABLE(MasterGameMissionConditionUserLevel)

}  // namespace velden
