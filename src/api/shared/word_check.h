// What the servers have made of a text that the player typed.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllWordCheckResult {
  Array<std::int32_t> ErrorsArray;  // empty: the text is fine
  String Checked;                   // what was stored, with "*" for each forbidden letter
};

// Whole, or it throws BrokenData. What was found in the text goes to the debug log, each code in a line of this format.
void CheckWords(const Ref<CommonAllWordCheckResult>& result, const char* lineOfError);

}  // namespace velden
