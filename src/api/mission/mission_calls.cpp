// Every call of missions.
#include "api/mission/mission_calls.h"

#include "api/mission/mission_debug_calls.h"
#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(GameMissionList)
VELDEN_API(GameMissionListCategory)
VELDEN_API(GameMissionReceive)
VELDEN_API(GameMissionReceiveMulti)
VELDEN_API(GameMissionReceiveAll)
VELDEN_API(GameMissionZuvePointList)
VELDEN_API(GameMissionSerialList)
VELDEN_API(GameMissionGooglePlaySyncList)
VELDEN_API(GameMissionGooglePlaySync)

VELDEN_API(GameMissionDebugAddSerialCode)
VELDEN_API(GameMissionDebugAllClear)
VELDEN_API(GameMissionDebugBeforeClear)
VELDEN_API(GameMissionDebugDeleteLog)
VELDEN_API(GameMissionDebugSelectClear)

}  // namespace velden
