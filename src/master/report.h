// Damaged or missing master data: the flag that the loading screen watches, and a client log.
#pragma once
#include "net/log_records.h"

namespace velden {

void ReportMasterError(LogRequest_FREE_LOG_ID id, const String& text);

}  // namespace velden
