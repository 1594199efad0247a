#include "master/quests/disaster_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestDragonHeavenDisasterNode)
VELDEN_TABLE(MasterQuestDragonHeavenDisasterQuest)
VELDEN_TABLE(MasterEventDragonHeavenDisasterReferenceQuestInfo)
VELDEN_QUEST_FAMILY_TABLES(DragonHeavenDisaster)
VELDEN_VALUES(EnumQuestDisasterTab)
VELDEN_VALUES(EnumBattleMonsterDownMotion)

}  // namespace velden
