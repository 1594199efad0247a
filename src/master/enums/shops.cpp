#include "master/enums/shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumShopCategory)
VELDEN_VALUES(EnumShopPurchaseExpansionType)

}  // namespace velden
