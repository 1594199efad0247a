#include "home/tutorial_manager.h"

#include "engine/objects/templates.h"
#include "frame/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TutorialManager)

std::uint32_t TutorialManager::GetTutorialStep() const { return VeldenManager::state->TutorialStep; }

}  // namespace velden
