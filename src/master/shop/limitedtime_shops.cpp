#include "master/shop/limitedtime_shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_SHOP_TABLES(MasterShopLimitedtimeDailyItem, MasterShopLimitedtimeDaily)
VELDEN_SHOP_TABLES(MasterShopLimitedtimeWeeklyItem, MasterShopLimitedtimeWeekly)
VELDEN_SHOP_TABLES(MasterShopLimitedtimeMonthlyItem, MasterShopLimitedtimeMonthly)

}  // namespace velden
