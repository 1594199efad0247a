// A call and its twin for the tutorial: the same action under "tutorial/", whose answer also tells how far the
// tutorial has come. One handler serves both.
//
//   MakeRequest<OutputBoxEggHatch>(InputBoxEggHatch{…}, Finished);
//   MakeTutorialRequest<OutputTutorialBoxEggHatch>(InputTutorialBoxEggHatch{…}, Finished);
//
//   auto hatch = ByTutorial(eggs, &EggRequest::EggHatchRequest, &EggRequest::TutorialEggHatchRequest, arguments…);
#pragma once
#include "net/answer_check.h"
#include "net/request_task.h"

namespace velden {

enum class EnumTutorialForcedOperation : std::int32_t;

bool IsInTutorial();
bool HasCompleted(EnumTutorialForcedOperation operation);
void BeginTutorialStep(std::uint32_t step);  // its guide starts from the beginning
void StoreTutorialStep(std::uint32_t step);  // for the quests, whose screens restart the guide themselves
void SetCompletedForcedOperations(const Array<std::uint32_t>& ids);

// Once `finished` has applied the answer, its `TutorialStep` or its `CompleteForcedOperationListArray` is stored.
template <class Output, class Input, class Finished>
Ref<RequestTask> MakeTutorialRequest(Input input, Finished finished,
                                     void (*storeStep)(std::uint32_t) = BeginTutorialStep) {
  return MakeRequest<Output>(std::move(input), [=](const Ref<Output>& answer) mutable {
    if constexpr (requires { answer->TutorialStep; }) {
      std::uint32_t step = answer->TutorialStep;
      finished(answer);
      storeStep(step);
    } else {
      CheckWhole(answer->CompleteForcedOperationListArray);
      finished(answer);
      SetCompletedForcedOperations(answer->CompleteForcedOperationListArray);
    }
  });
}

// Builds the twin until the tutorial is over, and the ordinary call from then on.
template <class Builder, class Method, class... Arguments>
Ref<RequestTask> ByTutorial(Builder& builder, Method ordinary, Method twin, const Arguments&... arguments) {
  return (builder.*(IsInTutorial() ? twin : ordinary))(arguments...);
}

}  // namespace velden
