#include "master/items/emblems.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemEmblem)
VELDEN_TABLE(MasterItemMisc)
VELDEN_TABLE(MasterItemSubjugationRequest)
VELDEN_VALUES(EnumItemEmblemRarity)

}  // namespace velden
