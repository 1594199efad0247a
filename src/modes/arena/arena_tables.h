// The tables of the arena's scenes. MasterSeasonPassPass and MasterSeasonPassExp aren't among them: they stay loaded.
#pragma once
#include "master/arena/arena_quests.h"
#include "master/arena/arena_rewards.h"
#include "master/passes/season_passes.h"
#include "master/scene_tables.h"

namespace velden {

using ArenaTables =
    SceneTables<MasterQuestBattleArenaQuest, MasterQuestBattleArenaRewardGroup,
                MasterQuestBattleArenaRankingRewardContent, MasterQuestBattleArenaTopRankingRewardContent,
                MasterQuestBattleArenaMission, MasterQuestBattleArenaMissionReward, MasterQuestBattleArenaRewardArena,
                MasterQuestBattleArenaRewardFix, MasterQuestBattleArenaRewardRandom,
                MasterQuestBattleArenaRewardRandomGroup, MasterSeasonPassConsumeItem, MasterSeasonPassReward,
                MasterSeasonPassRewardItem>;

}  // namespace velden
