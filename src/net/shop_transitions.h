// Where a player goes in the shop, for the client's logs. The servers know the values, so only append.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(WayInShop, ORB = 1, LUXURY, LIMITED, EXCHANGE, ZUVE, GEM, ORB_TO_LUXURY, LUXURY_TO_ORB)

}  // namespace velden
