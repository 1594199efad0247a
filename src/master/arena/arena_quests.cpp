#include "master/arena/arena_quests.h"

#include "master/table_define.h"

namespace velden {

VELDEN_QUEST_REWARD_TABLES(BattleArena)
VELDEN_TABLE(MasterQuestBattleArenaNode)
VELDEN_TABLE(MasterQuestBattleArenaMission)
VELDEN_TABLE(MasterQuestBattleArenaMissionReward)
VELDEN_TABLE(MasterQuestBattleArenaQuest)
VELDEN_TABLE(MasterQuestBattleArenaScoreFactor)
VELDEN_TABLE(MasterQuestBattleArenaScoreTurn)
VELDEN_VALUES(EnumQuestBattleArenaDifficulty)

}  // namespace velden
