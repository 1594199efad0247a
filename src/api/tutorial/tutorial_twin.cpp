#include "api/tutorial/tutorial_twin.h"

#include "api/shared/refill.h"
#include "state/velden_manager.h"

namespace velden {

bool HasCompleted(EnumTutorialForcedOperation operation) {
  return VeldenManager::state->completedOperations.Contains(static_cast<std::uint32_t>(operation));
}

void StoreTutorialStep(std::uint32_t step) { VeldenManager::state->tutorialStep = step; }

void SetCompletedForcedOperations(const Array<std::uint32_t>& ids) {
  Refill(VeldenManager::state->completedOperations, ids);
}

}  // namespace velden
