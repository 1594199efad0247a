// Codes that players type or paste: of a transfer, of a friend.
#pragma once
#include "engine/values/string.h"

namespace velden {

// The code as it was given out: without any blanks, even the invisible ones that web pages and chats add, and with its
// letters and digits in half width.
String CleanTypedCode(const String& typed);

}  // namespace velden
