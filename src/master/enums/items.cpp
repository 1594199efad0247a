#include "master/enums/items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumItemType)

}  // namespace velden
