#include "master/quests/event_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestEventNodeGroup)
VELDEN_TABLE(MasterQuestEventNode)
VELDEN_TABLE(MasterQuestEventQuest)
VELDEN_QUEST_FAMILY_TABLES(Event)

}  // namespace velden
