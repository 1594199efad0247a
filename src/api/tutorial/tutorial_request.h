// The calls that report the player's way through the tutorial. Only the server decides which step comes next.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct AnyCall;

struct TutorialRequest {
  static Ref<AnyCall> ReportStep(std::uint32_t tutorialStep);  // the step that was finished
  static Ref<AnyCall> ReportOperation(std::uint32_t id);       // an EnumTutorialForcedOperation
};

}  // namespace velden
