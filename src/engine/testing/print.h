// Shows our values in the messages of failed comparisons. The build includes it at the top of every test.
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
