// Where a rider's voices lie, by its resource's id. A person's first edition, "004_001", speaks with the person's own
// voice, that of "004".
#pragma once
#include "engine/values/string.h"

namespace velden {

String RiderVoiceId(const String& resourceId);
String RiderCallPath(const String& resourceId);                           // the table of its short calls
String RiderSpeechPath(const String& resourceId, bool isFolder = false);  // of its spoken lines

}  // namespace velden
