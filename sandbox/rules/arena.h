// What the arena pays. A won battle brings scores, their rewards, the next league and the season pass beside a quest's
// usual rewards; a tournament's ranks have theirs once it is over.
#pragma once
#include "api/quest/battle_end.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

void RequireLeague(const Player& player, const QuestRow& quest);  // refuses one that isn't open yet
void SettleArena(Player& player, const QuestRow& quest, const CommonBattleArenaMeasures& battle, std::uint32_t turns,
                 OutputQuestBattleEnd& out);

// The score of a battle that was won after so many turns.
Ref<CommonBattleArenaScoreInfo> ArenaScore(const String& questId, const CommonBattleArenaMeasures& battle,
                                           std::uint32_t turns);

void SendArenaRankRewards(Player& player);  // to the present box, at the first login after the end

}  // namespace velden::sandbox
