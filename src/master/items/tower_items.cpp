#include "master/items/tower_items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemTowerBless)
VELDEN_TABLE(MasterItemTowerRegularTagUp)

}  // namespace velden
