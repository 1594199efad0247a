#include "master/system/user.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterUserLevelExp)
VELDEN_TABLE(MasterUserConditionItem)
VELDEN_TABLE(MasterUserConditionQuest)
VELDEN_TABLE(MasterUserConditionUserCreate)
VELDEN_TABLE(MasterUserConditionRevive)
VELDEN_TABLE(MasterUserConditionPlayerLevel)
VELDEN_VALUES(EnumUserConditionType)

}  // namespace velden
