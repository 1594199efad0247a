// The calls of the arena's rankings and of its season pass.
#include "api/arena/arena_debug_calls.h"
#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "net/api_registry.h"
#include "net/codec/resolver.h"

namespace velden {

VELDEN_API(QuestBattleArenaRankingTop)
VELDEN_API(QuestBattleArenaRankingTopList)
VELDEN_API(QuestBattleArenaRankingMyRank)
VELDEN_API(QuestBattleArenaRankingReward)
VELDEN_API(QuestBattleArenaRankingScoreReward)

VELDEN_API(SeasonPassInfo)
VELDEN_API(SeasonPassPremiumBuy)

VELDEN_API(QuestBattleArenaDebugRankingAddUser)
VELDEN_API(QuestBattleArenaDebugRankingDelete)
VELDEN_API(QuestBattleArenaDebugRankingScore)
VELDEN_API(QuestBattleArenaDebugRankingShow)
VELDEN_API(QuestBattleArenaDebugRankingTopAddUser)
VELDEN_API(SeasonPassDebugLevel)
VELDEN_API(SeasonPassDebugPremium)

VELDEN_RECORDS(CommonSeasonPassRewards)

}  // namespace velden
