#include "master/system/observation.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterObservation)
VELDEN_TABLE(MasterObservationReward)
VELDEN_TABLE(MasterObservationRewardNumTable)

}  // namespace velden
