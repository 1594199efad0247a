#include "master/shop/money_shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterShopMoneyItem)
VELDEN_TABLE(MasterShopMoneyDistribute)
VELDEN_TABLE(MasterShopMoneyPlayerLevelGroup)
VELDEN_TABLE(MasterShopMoneyPlayerLevelReward)
VELDEN_TABLE(MasterShopMoneyPlayerLevelItemSet)

}  // namespace velden
