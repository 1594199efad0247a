// Every call of quest orders.
#include "api/order/order_calls.h"

#include "api/shared/item.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(OrderList)
VELDEN_API(OrderReceive)
VELDEN_API(OrderDifficulty)
VELDEN_API(OrderDebugJustBefore)
VELDEN_API(OrderDebugResetQuests)
VELDEN_API(OrderDebugSelectQuest)

}  // namespace velden
