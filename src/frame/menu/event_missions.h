// The missions of an event. A button on the event's screen leads to their page.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

class Component;

// How many rewards wait on that page. The servers only count those of all events together. If the known missions don't
// match that count, the owner's task fetches them again.
TaskOf<std::uint32_t> CountMissionRewards(Ptr<Component> owner, String termId);

}  // namespace velden
