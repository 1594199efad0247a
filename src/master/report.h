// Damaged or missing master data: the flag that the loading screen watches, and a word to the server.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class MasterError : std::int32_t { DESERIALIZE = 1, KEY_NOT_FOUND, COULD_NOT_READ };  // FREE_LOG_ID
void ReportMasterError(MasterError error, const String& text);

}  // namespace velden
