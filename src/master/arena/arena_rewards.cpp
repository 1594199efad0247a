#include "master/arena/arena_rewards.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestBattleArenaRewardGroup)
VELDEN_TABLE(MasterQuestBattleArenaRewardArena)
VELDEN_TABLE(MasterQuestBattleArenaRankingRewardContent)
VELDEN_TABLE(MasterQuestBattleArenaTopRankingRewardContent)
VELDEN_TABLE(MasterQuestBattleArenaRewardNormaGroup)
VELDEN_TABLE(MasterQuestBattleArenaRewardNorma)

}  // namespace velden
