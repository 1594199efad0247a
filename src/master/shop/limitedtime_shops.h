// Shops whose stock comes back every day, week or month.
#pragma once
#include "master/shop/shop_rows.h"

namespace velden {

VELDEN_SHOP(MasterShopLimitedtimeDailyItem, LimitedtimeShopItemRecord, MasterShopLimitedtimeDaily)
VELDEN_SHOP(MasterShopLimitedtimeWeeklyItem, LimitedtimeShopItemRecord, MasterShopLimitedtimeWeekly)
VELDEN_SHOP(MasterShopLimitedtimeMonthlyItem, LimitedtimeShopItemRecord, MasterShopLimitedtimeMonthly)

}  // namespace velden
