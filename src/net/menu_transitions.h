// What a player opens in the menu, for the client's logs. The servers know the values, so only append.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(WayFromMenu, PROFILE = 1, ITEM_BOX, COMBAT_RANKING, HOME_TAG, BOOK, OPTION, ORB_DETAIL, MIGRATE, HELP,
            CREDIT, OFFICIAL_SITE, OFFICIAL_TWITTER, GAME_GUIDE, RULES, SUPPORT, LIVE_STREAM_WATCH,
            LIVE_STREAM_BROADCAST, GOOGLE_PLAY, TITLE, PROFILE_TAG, BATTLE_ARENA_TOP_RANKING, SERIAL_DETAIL, FRIENDS)

}  // namespace velden
