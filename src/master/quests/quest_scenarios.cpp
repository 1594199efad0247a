#include "master/quests/quest_scenarios.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestScenario)

}  // namespace velden
