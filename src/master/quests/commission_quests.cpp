#include "master/quests/commission_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestCommissionDifficulty)
VELDEN_TABLE(MasterQuestCommissionStatement)
VELDEN_TABLE(MasterQuestCommissionNode)
VELDEN_TABLE(MasterQuestCommissionQuest)
VELDEN_QUEST_FAMILY_TABLES(Commission)

}  // namespace velden
