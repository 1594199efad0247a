// Who is likely to come, to speak or to go next: what a writer would most often choose himself.
#pragma once
#include <optional>

#include "tools/editor/edited_script.h"

namespace velden {

// Where the likely next speaker stands: who has entered since the last speech, else who spoke before the last speaker,
// else who has yet to speak. None: nobody stands on the stage.
std::optional<int> NextSpeakersPlace(std::span<const ScriptRow> before);

String OtherSpeaker(std::span<const ScriptRow> before);  // who spoke before the last speaker; empty: nobody

// The text of a new tag, with the figure that it is most likely for. A tag that is for no figure stays as it is.
String WithLikelyFigure(const ScriptRow& added, const EditedScript& script, int at);

// Whether the new name is only another one for the same speaker: he has no other speeches, and nobody else has it.
bool IsOnlyRenamed(const EditedScript& script, std::span<const int> speeches, const String& name);

// Lets the one who enters in this row move his lips in the speeches behind it. They were written while he didn't stand
// there yet.
void GiveLipsTo(EditedScript& script, int entrance);

}  // namespace velden
