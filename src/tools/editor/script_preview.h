// What the preview needs to know about a script, without a window.
#pragma once
#include <span>

#include "tools/editor/edited_script.h"

namespace velden {

// The body for a preview that starts at a row. Of the rows before it, only those that set the scene are kept, without
// their waits. A row between a label's tags is reached through that label.
String BodyFrom(std::span<const ScriptRow> rows, int first);

struct RowFaults {
  String message = "";  // for writers; empty: the game will play everything as intended
  int firstRow = -1;    // -1: the faults are in the header
  bool isHeaderWrong = false;
  String messageWithoutPlaces = "";  // stays the same when rows are added before the faulty ones
};
RowFaults FaultsOf(const EditedScript& script);

}  // namespace velden
