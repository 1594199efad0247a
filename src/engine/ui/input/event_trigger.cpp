#include "engine/ui/input/event_trigger.h"

#include "engine/objects/templates.h"

namespace velden {
VELDEN_COMPONENT(EventTrigger)
}  // namespace velden
