#include "frame/velden_manager.h"

#include "engine/objects/world.h"

namespace velden {

static constinit Global<VeldenState> veldenState;
VeldenState& VeldenManager::State() { return *veldenState; }

}  // namespace velden
