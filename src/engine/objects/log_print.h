// Where the debug log goes besides its listeners.
#pragma once
#include "engine/objects/log.h"

namespace velden {

void SetLogPrinted(bool on);                                         // from the start it is printed, to stderr
void PrintLogWith(void (*print)(LogKind kind, const String& text));  // instead of stderr

}  // namespace velden
