// Where a player goes from home, for the client's logs. The servers know the values, so only append.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(WayFromHome, QUEST = 1, MENU, NEWS, PRESENT, MISSION, PARTY, BUILD_UP, SHOP, GACHA, BATTLE_ARENA, EMBLEM,
            BEGINNER_MISSION, STAMINA_POPUP, STAMINA_ORB_SHOP, ZUVE_POINTS, ZUVE_POINT_EXCHANGE, ORB_SHOP, BANNER_QUEST,
            BANNER_GACHA, BANNER_SHOP, BANNER_EVENT, BANNER_ARENA, ORDER, BANNER_SPECIAL, TOWER)

}  // namespace velden
