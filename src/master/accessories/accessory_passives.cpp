#include "master/accessories/accessory_passives.h"

#include "master/accessories/accessory_effects.h"
#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterAccessoryPassiveSkill)
VELDEN_TABLE(MasterAccessoryPassiveEffect)
VELDEN_TABLE(MasterAccessoryPassiveSet)
VELDEN_TABLE(MasterAccessoryPassivePackage)
VELDEN_TABLE(MasterAccessoryPassiveName)
VELDEN_TABLE(MasterAccessoryPassiveRandomTable)
VELDEN_VALUES(EnumAccessoryBattleEffectPassiveSkill)

}  // namespace velden
