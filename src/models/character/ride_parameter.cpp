#include "models/character/ride_parameter.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(RideSettings, "RideOnStatus")
VELDEN_COMPONENT(RideOnTrans)

}  // namespace velden
