// What the preview needs to know of a script, without a window.
#pragma once
#include <span>

#include "tools/editor/script_document.h"

namespace velden {

// The body as it is to be played from a row on: of the rows before it, only those that set the scene, without their
// waits. A row between a label's tags is reached through that label.
String BodyFrom(std::span<const ScriptRow> rows, int first);

String FaultsOf(const String& script);  // as a message for writers; empty: the player will play all of it

}  // namespace velden
