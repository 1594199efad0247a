#include "master/items/item_kinds.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemCategory)
VELDEN_TABLE(MasterItemRarity)
VELDEN_TABLE(MasterItemFake)

}  // namespace velden
