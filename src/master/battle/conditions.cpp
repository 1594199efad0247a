#include "master/battle/conditions.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleConditionPackage)
VELDEN_TABLE(MasterBattleConditionBeforeDamagePackage)
VELDEN_VALUES(EnumBattleConditionType)
VELDEN_VALUES(EnumBattleConditionBeforeDamageType)

}  // namespace velden
