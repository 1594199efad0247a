#include "master/riders/rider_true_limit_break.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderTrueLimitBreakInfo)
VELDEN_TABLE(MasterRiderTrueLimitBreakCondition)
VELDEN_TABLE(MasterRiderTrueLimitBreakAfterTable)
VELDEN_TABLE(MasterRiderTrueLimitBreakBaseItem)

}  // namespace velden
