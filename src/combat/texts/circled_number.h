// The marks of the lines of a skill's description.
#pragma once
#include "engine/values/string.h"

namespace velden {

// ① for line 0, ② for line 1, and so on.
inline String CircledNumber(int line) {
  int code = U'①' + line;
  const char utf8[] = {static_cast<char>(0xE0 | code >> 12), static_cast<char>(0x80 | (code >> 6 & 0x3F)),
                       static_cast<char>(0x80 | (code & 0x3F))};
  return String(std::string_view(utf8, sizeof utf8));
}

}  // namespace velden
