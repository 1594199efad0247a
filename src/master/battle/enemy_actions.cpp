#include "master/battle/enemy_actions.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleActionTable)
VELDEN_TABLE(MasterBattleActionCondition)
VELDEN_TABLE(MasterBattleActionWeight)
VELDEN_VALUES(EnumBattleConditionActionTableType)
VELDEN_VALUES(EnumBattleEnemyActionSelectType)

}  // namespace velden
