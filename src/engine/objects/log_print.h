// Whether the debug log is printed to stderr, and not only told to its listeners.
#pragma once

namespace velden {

void PrintLog(bool on);  // at first it is

}  // namespace velden
