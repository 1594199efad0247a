// The servers' developer calls for themselves and for a player. No screen sends them.
#include "api/system/system_debug_calls.h"
#include "api/user/user_debug_calls.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(SystemDebugCamouflageTimeAddAll)
VELDEN_API(SystemDebugCamouflageTimeAddUser)
VELDEN_API(SystemDebugCamouflageTimeAddUserTool)
VELDEN_API(SystemDebugCamouflageTimeClearAll)
VELDEN_API(SystemDebugCamouflageTimeClearUser)
VELDEN_API(SystemDebugCamouflageTimeClearUserTool)
VELDEN_API(SystemDebugCamouflageTimeInfo)
VELDEN_API(SystemDebugClientLogPresignedUrl)
VELDEN_API(SystemDebugExceptionReset)
VELDEN_API(SystemDebugExceptionResetAll)
VELDEN_API(SystemDebugExceptionSet)
VELDEN_API(SystemDebugExceptionSetAll)
VELDEN_API(SystemDebugNow)
VELDEN_API(SystemDebugQuestDestructTimeClear)
VELDEN_API(SystemDebugQuestDestructTimeSet)
VELDEN_API(SystemDebugSleep)
VELDEN_API(SystemDebugSleepRandom)

VELDEN_API(UserDebugConvenientExecution)
VELDEN_API(UserDebugCreateDummy)
VELDEN_API(UserDebugCreateDummyDetail)
VELDEN_API(UserDebugGetCreateDate)
VELDEN_API(UserDebugGetFromGameId)
VELDEN_API(UserDebugLevelSet)
VELDEN_API(UserDebugProductionUserDataCopy)
VELDEN_API(UserDebugSetCreateDate)
VELDEN_API(UserDebugStaminaSet)
VELDEN_API(UserDebugUserDataSync)

}  // namespace velden
