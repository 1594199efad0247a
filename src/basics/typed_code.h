// Codes that players type or paste: of a transfer, of a friend.
#pragma once
#include "engine/values/string.h"

namespace velden {

// As it was given out: without blanks, also those that pages and chats put in unseen, its letters and digits in half
// width.
String TypedCode(const String& typed);

}  // namespace velden
