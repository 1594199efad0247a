#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumShopCategory, NONE, EXCHANGE, DAILY, WEEKLY, MONTHLY, LUXURY, ZUVE, ORB, TAVRIN, GEM_MEDAL, ORB_LUXURY,
            ACCESSORY_POUCH_EXPANSION, MAX)

}  // namespace velden
