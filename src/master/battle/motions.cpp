#include "master/battle/motions.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleTavrinMotion)
VELDEN_TABLE(MasterBattleRiderMotion)
VELDEN_VALUES(EnumSkillAttributeChange)

}  // namespace velden
