// Damaged or missing master data: the flag that the loading screen watches, and a client log.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class FreeLogKind : std::int32_t;
void ReportMasterError(FreeLogKind id, const String& text);

}  // namespace velden
