#include "master/quests/story_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestStoryPart)
VELDEN_TABLE(MasterQuestStoryChapter)
VELDEN_TABLE(MasterQuestStoryQuest)
VELDEN_QUEST_FAMILY_TABLES(Story)

}  // namespace velden
