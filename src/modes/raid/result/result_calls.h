// What the results of raids send.
#pragma once
#include "engine/objects/task.h"
#include "state/modes/raid_defeat.h"

namespace velden {

// What a dragon's defeat has brought. `battle`: the player's, in which it fell; null: others have won without him.
TaskOf<RaidDefeat> FetchRaidDefeat(Ref<OutputRaidBattleEnd> battle);
// Even if the call fails, the player can go on, so that he can always leave a result. False: he is on the way to the
// title.
TaskOf<bool> MarkRaidResultAsSeen();

}  // namespace velden
