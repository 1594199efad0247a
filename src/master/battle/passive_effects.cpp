#include "master/battle/passive_effects.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattlePassiveEffect)
VELDEN_TABLE(MasterBattlePassiveEffectSet)
VELDEN_TABLE(MasterBattlePassiveEffectPackage)
VELDEN_TABLE(MasterBattlePassiveEffectBeforeDamageSet)
VELDEN_TABLE(MasterBattlePassiveEffectBeforeDamagePackage)
VELDEN_VALUES(EnumBattleEffectPassiveSkillEffect)
VELDEN_VALUES(EnumBattleEffectBeforeDamagePassiveSkillEffect)

}  // namespace velden
