// Every call of observation teams.
#include "api/observation/observation_calls.h"

#include "api/shared/item.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(ObservationList)
VELDEN_API(ObservationStart)
VELDEN_API(ObservationShortcut)
VELDEN_API(ObservationEnd)
VELDEN_API(ObservationRetire)
VELDEN_API(ObservationSetParty)
VELDEN_API(ObservationAllStart)
VELDEN_API(ObservationAllEnd)
VELDEN_API(ObservationDebugRandomRewardResult)

}  // namespace velden
