// Every call of login bonuses, special passes, the home screen and its announcements.
#include "api/home/home_calls.h"

#include "api/home/home.h"
#include "api/home/home_debug_calls.h"
#include "api/shared/item.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(LoginBonusReceive)
VELDEN_API(SpecialPassInfo)
VELDEN_API(SpecialPassBuy)
VELDEN_API(HomeBackgroundSchedule)
VELDEN_API(HomeBannerReward)
VELDEN_API(OfferWallList)
VELDEN_API(OfferWallRead)
VELDEN_API(ContentView)

VELDEN_API(LoginBonusDebugChangeReceiveCountAndDate)
VELDEN_API(LoginBonusDebugDeleteReceiveHistoryAll)
VELDEN_API(SpecialPassDebugAdd)
VELDEN_API(SpecialPassDebugDelete)
VELDEN_API(HomeDebugAddOfferWall)
VELDEN_API(HomeDebugClearOfferWallRead)
VELDEN_API(HomeDebugDeleteOfferWall)

}  // namespace velden
