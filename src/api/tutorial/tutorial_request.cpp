#include "api/tutorial/tutorial_request.h"

#include "api/tutorial/tutorial_calls.h"
#include "api/tutorial/tutorial_twin.h"

namespace velden {

Ref<AnyCall> TutorialRequest::ReportStep(std::uint32_t tutorialStep) {
  return MakeAnyCall<OutputTutorialStep>(InputTutorialStep{tutorialStep},
                                         [](auto answer) { StoreTutorialStep(answer->TutorialStep); });
}

Ref<AnyCall> TutorialRequest::ReportOperation(std::uint32_t id) {
  return MakeAnyCall<OutputTutorialForcedOperation>(InputTutorialForcedOperation{id}, [](auto answer) {
    CheckWhole(answer);
    SetCompletedForcedOperations(answer->CompletedOperationsArray);
  });
}

}  // namespace velden
