// The ways on which the game can come to a row: by the answers of questions, by lots, and by <goto>.
#pragma once
#include "tools/editor/script_document.h"

namespace velden {

// Its text with a line break behind it, and none within: so the game's reader tells the row by its line.
std::string InOneLine(const String& text);

// The speeches behind an entrance, on all ways, until somebody else comes or goes there.
std::vector<int> SpeechesBehindEntrance(std::span<const ScriptRow> rows, int entrance);

// The tags that are played before one comes to this place, on one of its ways; all above it where none leads there.
std::vector<ScriptRow> WayTo(std::span<const ScriptRow> rows, int place);

}  // namespace velden
