#include "master/quests/challenge_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestChallengeNodeGroup)
VELDEN_TABLE(MasterQuestChallengeNode)
VELDEN_TABLE(MasterQuestChallengeQuest)
VELDEN_QUEST_FAMILY_TABLES(Challenge)

}  // namespace velden
