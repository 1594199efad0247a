#include "master/enums/quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumQuestCategory)

}  // namespace velden
