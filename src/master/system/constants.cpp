#include "master/system/constants.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterConfig)
VELDEN_TABLE(MasterDefine)
VELDEN_VALUES(EnumConfig)
VELDEN_VALUES(EnumDefine)

}  // namespace velden
