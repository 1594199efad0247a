// Damaged or missing master data: the flag that the loading screen watches, a log, and a word to the server.
#pragma once
#include "engine/values/string.h"

namespace velden {

void ReportMissingKey(const String& text);
void ReportMasterProblem(const String& text);

}  // namespace velden
