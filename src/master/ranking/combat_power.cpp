#include "master/ranking/combat_power.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterCombatPower)
VELDEN_TABLE(MasterCombatPowerGrade)
VELDEN_TABLE(MasterCombatPowerGroupRankingReward)
VELDEN_TABLE(MasterCombatPowerItemSet)
VELDEN_TABLE(MasterCombatPowerValue)
VELDEN_VALUES(EnumCombatPowerGrade)
VELDEN_VALUES(EnumCombatPowerValue)

}  // namespace velden
