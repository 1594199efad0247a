// Kinds of shops.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumShopCategory, NONE, EXCHANGE, DAILY, WEEKLY, MONTHLY, LUXURY, ZUVE, ORB, TAVRIN, GEM_MEDAL, ORB_LUXURY,
            ACCESSORY_POUCH_EXPANSION, MAX)

// What a purchase opens beyond its items.
VELDEN_ENUM(EnumShopPurchaseExpansionType, NONE, LOGIN_BONUS, PLAYER_LEVEL_UP, MAX)

}  // namespace velden
