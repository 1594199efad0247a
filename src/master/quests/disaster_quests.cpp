#include "master/quests/disaster_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestDodevoDidivaDisasterNode)
VELDEN_TABLE(MasterQuestDodevoDidivaDisasterQuest)

}  // namespace velden
