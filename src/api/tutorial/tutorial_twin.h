// A call and its twin for the tutorial: the same action under "tutorial/", whose answer also tells how far the
// tutorial has come. One handler serves both.
//
//   if (IsInTutorial()) return MakeTutorialAnyCall<OutputTutorialBoxEggHatch>(InputTutorialBoxEggHatch{…}, Finished);
//   return MakeAnyCall<OutputBoxEggHatch>(InputBoxEggHatch{…}, Finished);
#pragma once
#include "net/answer_check.h"
#include "net/call.h"

namespace velden {

enum class EnumTutorialForcedOperation : std::int32_t;

bool HasCompleted(EnumTutorialForcedOperation operation);
void StoreTutorialStep(std::uint32_t step);
void SetCompletedForcedOperations(const Array<std::uint32_t>& ids);

// After `finished` has applied the answer, this stores its `TutorialStep` or `CompletedOperationsArray`.
template <class Output, class Input, class Finished>
Ref<AnyCall> MakeTutorialAnyCall(Input input, Finished finished) {
  return MakeAnyCall<Output>(std::move(input), [=](const Ref<Output>& answer) mutable {
    if constexpr (requires { answer->TutorialStep; }) {
      std::uint32_t step = answer->TutorialStep;
      finished(answer);
      StoreTutorialStep(step);
    } else {
      CheckWhole(answer->CompletedOperationsArray);
      finished(answer);
      SetCompletedForcedOperations(answer->CompletedOperationsArray);
    }
  });
}

// The same for a caller who wants the answer. `asOrdinary` turns the twin's answer into the ordinary call's.
template <class Twin, class Output, class Input>
Call<Output> MakeTutorialCall(Input input, Ref<Output> (*asOrdinary)(const Twin&),
                              std::type_identity_t<Action<const Ref<Output>&>> apply) {
  auto answer = New<Ref<Output>>();
  auto read = [=](const Ref<Twin>& twin) {
    Ref<Output> ordinary = asOrdinary(*twin);
    apply(ordinary);
    *answer = ordinary;
  };
  return {MakeTutorialAnyCall<Twin>(std::move(input), read), answer};
}

}  // namespace velden
