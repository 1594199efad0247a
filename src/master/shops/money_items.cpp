#include "master/shops/money_items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterShopMoneyItem)
VELDEN_TABLE(MasterShopMoneyDistribute)

}  // namespace velden
