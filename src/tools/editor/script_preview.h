// What the preview needs to know of a script, without a window.
#pragma once
#include <span>

#include "tools/editor/edited_script.h"

namespace velden {

// The body as it is to be played from a row on: of the rows before it, only those that set the scene, without their
// waits. A row between a label's tags is reached through that label.
String BodyFrom(std::span<const ScriptRow> rows, int first);

struct RowFaults {
  String message = "";  // for writers; empty: the game will play all of it as it is meant
  int firstRow = -1;    // none: they are in the header
  bool isHeaderWrong = false;
  String messageWithoutPlaces = "";  // stays the same when rows are added before the faulty ones
};
RowFaults FaultsOf(const EditedScript& script);

}  // namespace velden
