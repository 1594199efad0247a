#include "master/items/tower_items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemTowerBless)
VELDEN_TABLE(MasterItemTowerRegularTagUp)
VELDEN_VALUES(EnumTowerBlessEffect)
VELDEN_VALUES(EnumTowerBlessEffectDirection)
VELDEN_VALUES(EnumTowerBlessTarget)
VELDEN_VALUES(EnumTowerBlessTargetContext)

}  // namespace velden
