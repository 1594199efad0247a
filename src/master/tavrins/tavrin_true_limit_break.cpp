#include "master/tavrins/tavrin_true_limit_break.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTavrinCommonGem)
VELDEN_TABLE(MasterTavrinTrueLimitBreakCommonGem)
VELDEN_TABLE(MasterTavrinGemMedalExchange)
VELDEN_TABLE(MasterTavrinTrueLimitBreakGemMedalExchange)
VELDEN_TABLE(MasterTavrinTrueLimitBreakInfo)
VELDEN_TABLE(MasterTavrinTrueLimitBreakCondition)
VELDEN_TABLE(MasterTavrinTrueLimitBreakAfterTable)

}  // namespace velden
