#include "master/login_bonuses/login_bonuses.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterLoginBonusBeginner)
VELDEN_TABLE(MasterLoginBonusComeBack)
VELDEN_TABLE(MasterLoginBonusRegular)
VELDEN_TABLE(MasterLoginBonusShop)
VELDEN_TABLE(MasterLoginBonusTotal)
VELDEN_TABLE(MasterLoginBonusCategorySort)
VELDEN_VALUES(EnumLoginBonusCategory)

}  // namespace velden
