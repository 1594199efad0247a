// The marks at the lines of a skill's description.
#pragma once
#include "engine/values/string.h"

namespace velden {

// ① for line 0, ② for line 1, and so on; empty beyond the last mark.
inline String CircledNumber(int line) {
  constexpr const char* Marks[] = {"①", "②", "③", "④", "⑤", "⑥", "⑦", "⑧", "⑨", "⑩",
                                   "⑪", "⑫", "⑬", "⑭", "⑮", "⑯", "⑰", "⑱", "⑲", "⑳"};
  return line < std::ssize(Marks) ? Marks[line] : "";
}

}  // namespace velden
