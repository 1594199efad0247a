#include "master/enums/skills.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumBattleSkillType)
VELDEN_VALUES(EnumBattleSkillRange)
VELDEN_VALUES(EnumBattleSkillTarget)
VELDEN_VALUES(EnumBattleActiveSkillType)
VELDEN_VALUES(EnumBattleSkillLabel)
VELDEN_VALUES(EnumBattlePassiveSkillTypeRider)
VELDEN_VALUES(EnumBattlePassiveSkillTypeTavrin)
VELDEN_VALUES(EnumBattleTiming)

}  // namespace velden
