// What was copied in another program: a script's text, or a scenario as writers type it.
#pragma once
#include "tools/editor/edited_script.h"

namespace velden {

bool IsForRows(const String& text);  // rather than for the field that has the focus

// A scenario as a script's body. Names stand above what they say: "【アオイ】".
String ScriptOfScenario(const String& text);

// Adds the text as rows and marks them, but parts no speech. A script without a title takes over the text's settings as
// well.
void PasteText(EditedScript& script, const String& text);

}  // namespace velden
