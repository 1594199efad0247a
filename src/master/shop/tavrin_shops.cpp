#include "master/shop/tavrin_shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterShopExchangeTavrinShop)
VELDEN_TABLE(MasterShopExchangeTavrinConsume)
VELDEN_TABLE(MasterShopExchangeTavrinDistribute)
VELDEN_TABLE(MasterShopExchangeTavrinItem)
VELDEN_TABLE(MasterShopExchangeTavrinRegular)
VELDEN_TABLE(MasterShopExchangeTavrinLimitedInfo)
VELDEN_TABLE(MasterShopExchangeTavrinLimitedContent)
VELDEN_TABLE(MasterShopExchangeTavrinLimitedGroup)

}  // namespace velden
