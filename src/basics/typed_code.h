// Codes that players type or paste: of a transfer, of a friend.
#pragma once
#include "engine/values/string.h"

namespace velden {

// Restores a code as it was given out: removes all blanks, even the invisible ones that web pages and chats add, and
// makes letters and digits half-width.
String CleanTypedCode(const String& typed);

}  // namespace velden
