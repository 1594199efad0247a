// The calls of the shops, by their endpoints.
#include "api/shop/shop_calls.h"

#include "api/box/items.h"
#include "api/shared/item.h"
#include "api/shop/shop.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(ShopList)
VELDEN_API(ShopDetail)
VELDEN_API(ShopPlayerLevelUpListCanReceive)
VELDEN_API(ShopPlayerLevelUpDetail)
VELDEN_API(ShopPlayerLevelUpReceiveReward)
VELDEN_API(ShopPurchaseItem)
VELDEN_API(ShopPurchaseCheck)
VELDEN_API(ShopPurchaseAgeConfirm)
VELDEN_API(ShopPurchaseLog)
VELDEN_API(GemMedalExchange)
VELDEN_API(ShopDebugResetAll)

}  // namespace velden
