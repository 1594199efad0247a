#include "master/enums/quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumQuestCategory)
VELDEN_VALUES(EnumQuestDifficulty)
VELDEN_VALUES(EnumQuestType)
VELDEN_VALUES(EnumQuestNodeGroupCategory)
VELDEN_VALUES(EnumQuestNodeCharacterType)
VELDEN_VALUES(EnumQuestNodeAndGroupCategory)
VELDEN_VALUES(EnumQuestNodeGroupMasterCategory)
VELDEN_VALUES(EnumQuestResetTiming)
VELDEN_VALUES(EnumQuestWeekdayType)
VELDEN_VALUES(EnumQuestMissionType)

}  // namespace velden
