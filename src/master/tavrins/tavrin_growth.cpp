#include "master/tavrins/tavrin_growth.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTavrinLevelEffect)
VELDEN_TABLE(MasterTavrinLevelExp)
VELDEN_TABLE(MasterTavrinLevelReward)
VELDEN_TABLE(MasterTavrinLimitBreak)

}  // namespace velden
