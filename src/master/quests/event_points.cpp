#include "master/quests/event_points.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterEventBase)
VELDEN_TABLE(MasterEventPoint)

}  // namespace velden
