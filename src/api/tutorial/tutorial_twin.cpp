#include "api/tutorial/tutorial_twin.h"

#include "api/shared/refill.h"
#include "state/velden_manager.h"

namespace velden {

bool HasCompleted(EnumTutorialForcedOperation operation) {
  return VeldenManager::state->CompleteForcedOperationList.Contains(static_cast<std::uint32_t>(operation));
}

void StoreTutorialStep(std::uint32_t step) { VeldenManager::state->TutorialStep = step; }

void SetCompletedForcedOperations(const Array<std::uint32_t>& ids) {
  Refill(VeldenManager::state->CompleteForcedOperationList, ids);
}

}  // namespace velden
