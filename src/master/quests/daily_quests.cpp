#include "master/quests/daily_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestDailyNodeGroup)
VELDEN_TABLE(MasterQuestDailyNode)
VELDEN_TABLE(MasterQuestDailyQuest)
VELDEN_QUEST_FAMILY_TABLES(Daily)

}  // namespace velden
