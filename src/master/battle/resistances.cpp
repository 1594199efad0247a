#include "master/battle/resistances.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterAttribute)
VELDEN_TABLE(MasterBattleParamRank)
VELDEN_TABLE(MasterBattleAttributeRank)
VELDEN_TABLE(MasterBattleAttributeResistance)
VELDEN_TABLE(MasterBattleAnomalyResistance)
VELDEN_TABLE(MasterBattleAnomalyEffectSet)

}  // namespace velden
