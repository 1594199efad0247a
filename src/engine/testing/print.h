// Before every test's first line: how a failed comparison shows our values.
#pragma once
#include <ostream>

#include "engine/values/string.h"

namespace velden {

inline void PrintTo(const String& text, std::ostream* out) {
  if (text.IsNull())
    *out << "null";
  else
    *out << '"' << text.view() << '"';
}

}  // namespace velden
