// The calls of the gacha, by their endpoints.
#include "api/gacha/gacha_calls.h"

#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/gacha/gacha.h"
#include "api/shared/stats.h"
#include "api/user/resource.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(GachaList)
VELDEN_API(TutorialGachaList)
VELDEN_API(GachaProbDetail)
VELDEN_API(GachaExecute)
VELDEN_API(TutorialGachaExecute)
VELDEN_API(GachaRetryExecute)
VELDEN_API(GachaRetryDecide)
VELDEN_API(TutorialGachaRetryDecide)
VELDEN_API(TutorialGachaRetryResult)
VELDEN_API(GachaProb)
VELDEN_API(GachaDebugGacha)
VELDEN_API(GachaDebugReset)
VELDEN_API(GachaDebugSelect)

}  // namespace velden
