#include "home/missions/mission_manager.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(GameMissionManager)

}  // namespace velden
