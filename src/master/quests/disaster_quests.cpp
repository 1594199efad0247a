#include "master/quests/disaster_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestDodevoDidivaDisasterNode)
VELDEN_TABLE(MasterQuestDodevoDidivaDisasterQuest)
VELDEN_TABLE(MasterEventDodevoDidivaDisasterReferenceQuestInfo)
VELDEN_QUEST_FAMILY_TABLES(DodevoDidivaDisaster)
VELDEN_VALUES(EnumQuestDhdTab)
VELDEN_VALUES(EnumBattleMonsterDownMotion)

}  // namespace velden
