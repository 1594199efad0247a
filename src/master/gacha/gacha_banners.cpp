#include "master/gacha/gacha_banners.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGacha)
VELDEN_TABLE(MasterGachaDetail)
VELDEN_TABLE(MasterGachaParamNormal)
VELDEN_TABLE(MasterGachaParamStep)
VELDEN_TABLE(MasterGachaParamRetry)
VELDEN_VALUES(EnumGachaType)
VELDEN_VALUES(EnumGachaLimitReset)

}  // namespace velden
