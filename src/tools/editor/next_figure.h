// Who is likely to come, to speak or to go next: what a writer would most often choose himself.
#pragma once
#include <optional>

#include "tools/editor/edited_script.h"

namespace velden {

// The place of the one who has just entered, spoke before the last, or has yet to speak; none: nobody stands on the
// stage.
std::optional<int> NextSpeakersPlace(std::span<const ScriptRow> before);

String OtherSpeaker(std::span<const ScriptRow> before);  // of the last two; empty: there is none

// A new tag with the figure that it is likely to be for, at this place of the script; others stay.
String WithLikelyFigure(const ScriptRow& added, const EditedScript& script, int at);

// These speeches are all that their speaker has, and nobody is known by the new name: he is the same figure.
bool IsOnlyRenamed(const EditedScript& script, std::span<const int> speeches, const String& name);

// His speeches behind his entrance, which were written before he stood there, move his lips. False: there are none.
bool GiveLipsTo(EditedScript& script, int entrance);

}  // namespace velden
