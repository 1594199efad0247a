#include "master/enums/items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumItemType)
VELDEN_VALUES(EnumOsType)
VELDEN_VALUES(EnumOrbType)

}  // namespace velden
