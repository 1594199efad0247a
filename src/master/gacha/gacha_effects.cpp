#include "master/gacha/gacha_effects.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGachaEffectProb)
VELDEN_TABLE(MasterGachaEffect)
VELDEN_TABLE(MasterGachaEffectScore)
VELDEN_VALUES(EnumGachaEffectPattern)

}  // namespace velden
