#include "api/system/system.h"

#include "net/api_registry.h"

namespace velden {

VELDEN_API(SystemMaintenanceCheck)
VELDEN_API(SystemVersion)
VELDEN_API(SystemHealth)
VELDEN_API(WebNoticeIsNew)

}  // namespace velden
