#include "master/riders/rider_items.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderCommonGem)
VELDEN_TABLE(MasterRiderCommonScale)
VELDEN_TABLE(MasterRiderSecretCommonGem)
VELDEN_TABLE(MasterRiderPhantomCommonGem)
VELDEN_TABLE(MasterRiderTrueLimitBreakCommonGem)
VELDEN_TABLE(MasterRiderGemMedalExchange)
VELDEN_TABLE(MasterRiderScaleMedalExchange)
VELDEN_TABLE(MasterRiderTrueLimitBreakGemMedalExchange)

}  // namespace velden
