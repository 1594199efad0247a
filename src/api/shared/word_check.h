// What the servers say about a text that the player typed.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllWordCheckResult {
  Array<std::int32_t> ErrorsArray;  // empty: the text is fine
  String Checked;                   // what was stored, with "*" for each forbidden letter
};

// Throws BrokenData unless the result is whole. Logs the error codes for debugging, each in a line of this format.
void CheckWords(const Ref<CommonAllWordCheckResult>& result, const char* lineOfError);

}  // namespace velden
