// The player's way through the tutorial, and through the operations that introduce a feature.
#include "master/system/tutorial.h"

#include <algorithm>

#include "api/tutorial/tutorial_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "sandbox/rule.h"

namespace velden::sandbox {

// A report of a step that is over changes nothing.
// TODO: refuse the steps that only a quest, a draw or a level-up ends, once those calls have their rules.
VELDEN_RULE(TutorialStep) {
  Require(in.TutorialStep <= player.tutorialStep, "チュートリアルの進行が一致しません。");
  if (in.TutorialStep == player.tutorialStep) {
    auto steps = MembersOf(EnumTutorialStep{});
    auto next = std::ranges::find_if(steps, [&](auto& step) { return std::cmp_greater(step.value, in.TutorialStep); });
    if (next != steps.end()) player.tutorialStep = static_cast<std::uint32_t>(next->value);
  }
  out.TutorialStep = player.tutorialStep;
}

VELDEN_RULE(TutorialForcedOperation) {
  std::uint32_t id = MasterTutorialForcedOperation::Instance().Get(in.ForcedOperationId)->Id;
  if (!player.forcedOperations.Contains(id)) player.forcedOperations.Add(id);
  out.CompleteForcedOperationListArray = player.forcedOperations.ToArray();
}

}  // namespace velden::sandbox
