#include "master/items/currencies.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemCurrency)
VELDEN_TABLE(MasterItemOrb)
VELDEN_TABLE(MasterItemZuvePoint)
VELDEN_TABLE(MasterItemGemMedal)
VELDEN_VALUES(EnumItemGemMedalType)

}  // namespace velden
