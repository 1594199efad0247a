// Damaged or missing master data: the flag that the loading screen watches, and a client log.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class LogRequest_FREE_LOG_ID : std::int32_t;
void ReportMasterError(LogRequest_FREE_LOG_ID id, const String& text);

}  // namespace velden
