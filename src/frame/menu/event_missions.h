// The missions of an event, to whose page a button on its screen leads.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

class Component;

// How many rewards wait on that page. The servers count those of all events together: where there are any, the owner's
// task asks for the missions.
TaskOf<std::uint32_t> CountMissionRewards(Ptr<Component> owner, String termId);

}  // namespace velden
