// What the arena pays. Besides a quest's usual rewards, a won battle brings scores and their rewards, the next league,
// and progress in the season pass. Ranks are rewarded when the tournament is over.
#pragma once
#include "api/quest/battle_end.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

void RequireLeague(const Player& player, const QuestRow& quest);  // refuses one that isn't open yet
void SettleArena(Player& player, const QuestRow& quest, const CommonBattleArenaMeasures& battle, std::uint32_t turns,
                 OutputQuestBattleEnd& out);

// The score of a battle that was won in `turns` turns.
Ref<CommonBattleArenaScoreInfo> ArenaScore(const String& questId, const CommonBattleArenaMeasures& battle,
                                           std::uint32_t turns);

void SendArenaRankRewards(Player& player);  // to the present box, at the first login after the end

}  // namespace velden::sandbox
