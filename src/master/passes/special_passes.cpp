#include "master/passes/special_passes.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterSpecialPassPass)
VELDEN_TABLE(MasterSpecialPassDefaultEffect)
VELDEN_TABLE(MasterSpecialPassEffectContents)
VELDEN_TABLE(MasterSpecialPassRewardItem)
VELDEN_VALUES(EnumSpecialPassUiType)
VELDEN_VALUES(EnumSpecialPassEffectType)

}  // namespace velden
