#include "api/tutorial/tutorial_twin.h"

#include "frame/state/velden_manager.h"
#include "home/tutorial/tutorial_manager.h"

namespace velden {

bool IsInTutorial() { return !TutorialManager::Instance()->IsEndTutorial(); }

bool HasCompleted(EnumTutorialForcedOperation operation) {
  return VeldenManager::state->CompleteForcedOperationList.Contains(static_cast<std::uint32_t>(operation));
}

void StoreTutorialStep(std::uint32_t step) { VeldenManager::state->TutorialStep = step; }

void BeginTutorialStep(std::uint32_t step) {
  StoreTutorialStep(step);
  TutorialManager::Instance()->StepProgress = 1;
}

void SetCompletedForcedOperations(const Array<std::uint32_t>& ids) {
  auto& completed = VeldenManager::state->CompleteForcedOperationList;
  completed.Clear();
  completed.AddRange(ids);
}

}  // namespace velden
