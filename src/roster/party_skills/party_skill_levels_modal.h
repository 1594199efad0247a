// The modal that lists all levels of one party skill. The next one can be learned in it.
#pragma once
#include "engine/objects/task.h"
#include "state/roster/party_skill.h"

namespace velden {

// `info` is any level of the tree. True if something was learned.
TaskOf<bool> ShowPartySkillLevels(Ref<PartySkillInfo> info);

}  // namespace velden
