// What a won battle of the arena brings beside a quest's usual rewards: scores, their rewards, the next league and the
// season pass.
#pragma once
#include "api/quest/battle_end.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

void RequireLeague(const Player& player, const QuestRow& quest);  // refuses one that isn't open yet
void SettleArena(Player& player, const QuestRow& quest, const CommonBattleArenaQuestEndData& battle,
                 std::uint32_t turns, OutputQuestBattleEnd& out);

}  // namespace velden::sandbox
