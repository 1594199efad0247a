// The calls of the player's box, by their endpoints.
#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/box/box_debug_calls.h"
#include "api/box/egg_calls.h"
#include "api/box/items.h"
#include "api/box/paid_orbs.h"
#include "api/box/presents.h"
#include "api/box/rider_calls.h"
#include "api/box/riders.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "api/shared/stats.h"
#include "api/shared/word_check.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(BoxRiderLevelup)
VELDEN_API(TutorialBoxRiderLevelup)
VELDEN_API(BoxRiderLimitBreak)
VELDEN_API(BoxRiderTrueLimitBreak)
VELDEN_API(BoxRiderPotentialLevelup)
VELDEN_API(BoxRiderTrustLevelup)
VELDEN_API(TutorialForcedOperationBoxRiderTrustLevelup)
VELDEN_API(BoxRiderInfo)
VELDEN_API(BoxRiderInfoByCategories)
VELDEN_API(BoxRiderActiveSkillLevelup)

VELDEN_API(BoxRiderTavrinSetStock)
VELDEN_API(BoxRiderTavrinStable)
VELDEN_API(BoxRiderTavrinSendStable)
VELDEN_API(BoxRiderTavrinSetName)
VELDEN_API(BoxRiderTavrinLevelup)
VELDEN_API(TutorialBoxRiderTavrinLevelup)
VELDEN_API(BoxRiderTavrinLimitBreak)
VELDEN_API(BoxRiderTavrinTransplant)
VELDEN_API(BoxRiderTavrinProficiencyLimitBreak)
VELDEN_API(ProficiencyTavrinProficiencyCheckLimitRelease)
VELDEN_API(ProficiencyTavrinProficiencyViewLimitRelease)
VELDEN_API(BoxRiderTavrinStock)
VELDEN_API(BoxRiderTavrinInfoByRiderCategories)
VELDEN_API(BoxRiderTavrinActiveSkillLevelup)
VELDEN_API(BoxRiderTavrinTagSkillLevelup)

VELDEN_API(BoxEggHatch)
VELDEN_API(TutorialBoxEggHatch)

VELDEN_API(BoxAccessorySet)
VELDEN_API(BoxAccessoryLevelup)
VELDEN_API(BoxAccessorySkillBulk)
VELDEN_API(BoxAccessorySell)
VELDEN_API(BoxAccessoryProtect)
VELDEN_API(BoxAccessoryUnprotect)

VELDEN_API(BoxPresentList)
VELDEN_API(BoxPresentListOpen)
VELDEN_API(BoxPresentFullOpen)

VELDEN_API(BoxPaidOrbList)

VELDEN_API(BoxDebugAdd)
VELDEN_API(BoxDebugAddMulti)
VELDEN_API(BoxDebugSub)
VELDEN_API(BoxDebugSubFull)
VELDEN_API(BoxDebugCityBlessLevel)
VELDEN_API(BoxDebugRiderLevel)
VELDEN_API(BoxDebugRiderPotentialLevel)
VELDEN_API(BoxDebugRiderTrueLimitBreak)
VELDEN_API(BoxDebugRiderTrustLevel)
VELDEN_API(BoxDebugTavrinLevel)
VELDEN_API(BoxDebugTavrinProficiency)
VELDEN_API(BoxAccessoryDebugAddOldAccessory)
VELDEN_API(BoxAccessoryDebugLevelChange)
VELDEN_API(BoxAccessoryDebugLevelChangeAll)
VELDEN_API(BoxAccessoryDebugLevelMaxAll)
VELDEN_API(BoxAccessoryDebugSkillChange)
VELDEN_API(BoxAccessoryDebugSkillChangeSimulate)
VELDEN_API(BoxPresentDebugAdd)
VELDEN_API(BoxPresentDebugAddList)
VELDEN_API(BoxPresentDebugAllAdd)
VELDEN_API(BoxPresentDebugAllAddClear)
VELDEN_API(BoxPresentDebugAllAddList)
VELDEN_API(BoxPresentDebugClear)

}  // namespace velden
