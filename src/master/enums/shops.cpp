#include "master/enums/shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumShopCategory)

}  // namespace velden
