#include "master/shop/shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterShop)
VELDEN_TABLE(MasterShopLabel)

}  // namespace velden
