// The calls that report the player's way through the tutorial. Only the server decides which step comes next.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct AnyCall;

struct TutorialRequest {
  Ref<AnyCall> ReportStep(std::uint32_t tutorialStep) const;  // the step that was finished
  Ref<AnyCall> ReportOperation(std::uint32_t id) const;       // an EnumTutorialForcedOperation
};

}  // namespace velden
