#include "master/tavrins/tavrins.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTavrin)
VELDEN_TABLE(MasterTavrinCategory)
VELDEN_TABLE(MasterTavrinRarity)
VELDEN_TABLE(MasterTavrinProfile)
VELDEN_TABLE(MasterTavrinUiDisplayType)
VELDEN_TABLE(MasterTavrinBreedMastery)
VELDEN_TABLE(MasterTavrinPlusParamLimit)
VELDEN_VALUES(EnumTavrinTagSetEffectType)
VELDEN_VALUES(EnumTavrinEggHatchEffectType)
VELDEN_VALUES(EnumTavrinLevelUpEffectType)
VELDEN_VALUES(EnumTavrinTagDisplayType)

}  // namespace velden
