#include "engine/ui/may_overlap.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(MayOverlap)

}  // namespace velden
