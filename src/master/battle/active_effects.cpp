#include "master/battle/active_effects.h"

#include "master/battle/active_effect_kinds.h"
#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleActiveEffect)
VELDEN_TABLE(MasterBattleActiveEffectSet)
VELDEN_TABLE(MasterBattleActiveEffectPackage)
VELDEN_TABLE(MasterBattleActiveEffectBeforeDamageSet)
VELDEN_TABLE(MasterBattleActiveEffectBeforeDamagePackage)
VELDEN_VALUES(EnumBattleActiveSkillEffectTarget)
VELDEN_VALUES(EnumBattleEffectActiveSkillEffect)
VELDEN_VALUES(EnumBattleEffectType)
VELDEN_VALUES(EnumBattleEffectBeforeDamageActiveSkillEffect)

}  // namespace velden
