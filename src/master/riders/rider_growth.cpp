#include "master/riders/rider_growth.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderLevelEffect)
VELDEN_TABLE(MasterRiderLevelExp)
VELDEN_TABLE(MasterRiderLevelReward)
VELDEN_TABLE(MasterRiderLimitBreak)

}  // namespace velden
