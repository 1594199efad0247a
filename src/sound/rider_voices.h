// Where a rider's voices are, by its resource's id. A person's first edition, "004_001", has the person's own voice,
// "004".
#pragma once
#include "engine/values/string.h"

namespace velden {

String RiderVoiceId(const String& resourceId);
String RiderCallPath(const String& resourceId);                           // the table of its short calls
String RiderSpeechPath(const String& resourceId, bool isFolder = false);  // of its spoken lines

}  // namespace velden
