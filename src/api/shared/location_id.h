// The screen on which the player followed, liked or bought.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumLocationId, NONE, HOME = 401, COMBAT_POWER_RANKING = 3000, ARENA_TOP_100_RANKING, FOLLOW_LIST = 4000,
            FOLLOWER_LIST, FRIEND_ID_SEARCH, USER_NAME_SEARCH, RECOMMEND_SEARCH, OTHER_USER_PROFILE, TOWER = 5000,
            TOWER_CLIMB_RANKING = 5002)

}  // namespace velden
