// What the servers have made of a text that the player typed.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct CommonAllWordCheckResult;

// Whole, or it throws BrokenData. What was found in the text goes to the debug log, each code in a line of this format.
void CheckWords(const Ref<CommonAllWordCheckResult>& result, const char* lineOfError);

}  // namespace velden
