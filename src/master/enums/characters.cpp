#include "master/enums/characters.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumAttribute)
VELDEN_VALUES(EnumMonsterColorAttribute)
VELDEN_VALUES(EnumRoleType)
VELDEN_VALUES(EnumParameterType)
VELDEN_VALUES(EnumBattleAnomaly)

}  // namespace velden
