// The calls of the tutorial, by their endpoints.
#include "api/tutorial/tutorial_calls.h"

#include "net/api_registry.h"

namespace velden {

VELDEN_API(TutorialStep)
VELDEN_API(TutorialForcedOperation)
VELDEN_API(TutorialDebugStep)
VELDEN_API(TutorialDebugComplete)
VELDEN_API(TutorialDebugForcedOperation)
VELDEN_API(CycleDebugMonthly)
VELDEN_API(CycleDebugSpan)

}  // namespace velden
