#include "master/items/materials.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemBuildupAdd)
VELDEN_TABLE(MasterItemAccessoryLevelUp)
VELDEN_TABLE(MasterItemAccessoryPassiveChange)
VELDEN_TABLE(MasterItemAccessoryPouchExpansion)

}  // namespace velden
