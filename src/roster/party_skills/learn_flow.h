// The learning of a party skill's level: the question if it costs items, the request, the show, the result, and the
// offer to go on with the next level.
#pragma once
#include "engine/objects/task.h"
#include "state/roster/party_skill.h"

namespace velden {

// Goes on as long as the player wants the next level too. `onLearned` is called after each.
Task LearnPartySkill(Ref<PartySkillInfo> info, Action<> onLearned);

}  // namespace velden
