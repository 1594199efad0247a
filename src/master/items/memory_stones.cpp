#include "master/items/memory_stones.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemMemoryStone)
VELDEN_TABLE(MasterItemMemoryStoneStory)
VELDEN_VALUES(EnumItemMemoryStoneRarity)

}  // namespace velden
