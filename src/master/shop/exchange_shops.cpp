#include "master/shop/exchange_shops.h"

#include "master/table_define.h"

namespace velden {

VELDEN_SHOP_TABLES(MasterShopExchangeItem, MasterShopExchangeItem)
VELDEN_SHOP_TABLES(MasterShopExchangeZuve, MasterShopExchangeZuve)
VELDEN_SHOP_TABLES(MasterShopExchangeGemMedal, MasterShopExchangeGemMedal)
VELDEN_SHOP_TABLES(MasterShopExchangeAccessoryPouchExpansion, MasterShopExchangeAccessoryPouchExpansion)
VELDEN_TABLE(MasterShopExchangeOrbLuxury)
VELDEN_TABLE(MasterShopExchangeOrbLuxuryDistribute)

}  // namespace velden
