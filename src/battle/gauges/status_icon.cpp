#include "battle/gauges/status_icon.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(UIBattleStatusIconController)

}  // namespace velden
