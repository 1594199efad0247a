#include "roster/accessories/accessory_screen.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(AccessoryController)

// TODO: show the menu or the equipment.
void AccessoryController::Init() {}

}  // namespace velden
