// Every call of QuestRequest, and the quest records that no call carries.
#include "api/box/tavrins.h"
#include "api/legacy/old_shared.h"
#include "api/party/party.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/events.h"
#include "api/quest/old_quests.h"
#include "api/quest/play_counts.h"
#include "api/quest/progress.h"
#include "api/quest/quest_debug.h"
#include "api/quest/quest_list.h"
#include "api/quest/scenario.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/shared/word_check.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/user/profile.h"
#include "net/api_registry.h"
#include "net/codec/resolver.h"

namespace velden {

VELDEN_API(QuestBattleStart)
VELDEN_API(QuestBattleEnd)
VELDEN_API(QuestBattleResult)
VELDEN_API(QuestBattleResultEnd)
VELDEN_API(QuestBattleRetire)
VELDEN_API(QuestBattleSkip)
VELDEN_API(QuestList)
VELDEN_API(QuestProgress)
VELDEN_API(QuestScenarioStart)
VELDEN_API(QuestScenarioEnd)
VELDEN_API(QuestBuildupAdd)
VELDEN_API(QuestSkipInfo)
VELDEN_API(QuestBattleArenaRankingHeader)
VELDEN_API(QuestBattleArenaRankingScore)
VELDEN_API(EventPointTotalList)
VELDEN_API(TutorialQuestScenarioStart)
VELDEN_API(TutorialQuestScenarioEnd)
VELDEN_API(TutorialQuestBattleStart)
VELDEN_API(TutorialQuestBattleEnd)

VELDEN_API(QuestDebugAddLog)
VELDEN_API(QuestDebugDeleteLog)
VELDEN_API(QuestDebugAddLogNode)
VELDEN_API(QuestDebugDeleteLogNode)
VELDEN_API(QuestDebugAddChapterLog)
VELDEN_API(QuestDebugDeleteChapterLog)
VELDEN_API(QuestDebugAddAllChapterLog)
VELDEN_API(QuestDebugDeleteAllChapterLog)
VELDEN_API(QuestDebugAddAllLog)
VELDEN_API(QuestDebugRandomRewardResult)
VELDEN_API(QuestDebugStateChange)
VELDEN_API(QuestDebugResult)

VELDEN_RECORDS(CommonQuestListCategoryInfo, OldCommonQuestSuperParentNode, OldCommonBattleBlock)

}  // namespace velden
