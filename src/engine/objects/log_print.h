// Where the debug log goes, apart from its listeners.
#pragma once
#include "engine/objects/log.h"

namespace velden {

void SetLogPrinted(bool on);                                         // on by default; prints to stderr
void PrintLogWith(void (*print)(LogKind kind, const String& text));  // instead of stderr

}  // namespace velden
