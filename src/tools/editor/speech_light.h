// The light on who speaks: he stands in front, and the others are dimmed.
#pragma once
#include "tools/editor/edited_script.h"

namespace velden {

// Puts it on each speaker, from one row up to another. That adds rows; gives where the last one stands then.
int LightSpeakers(EditedScript& script, int from, int last);

// After speeches were added, deleted or moved: puts it on whoever now speaks behind another one than before, where that
// has changed his light. What is selected stays so, and so does the next place.
void LightBehindEdit(EditedScript& script, std::span<const ScriptRow> before);

// Moves rows as ScriptDocument::MoveBy does. A speech that has come past another one is lit, and who speaks behind it.
void MoveSpeechesBy(EditedScript& script, int row, int step);

// Marks what a filter hides of speeches whose text is marked: their touch and their light.
void MarkHiddenParts(EditedScript& script);

}  // namespace velden
