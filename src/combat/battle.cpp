#include "combat/battle.h"

#include "state/quest/quest_manager.h"

namespace velden {

bool Battle::IsRaid() const { return quest && quest->IsRaidBattle(); }

}  // namespace velden
