// What was copied in another program: a script's text, or a scenario as writers type it.
#pragma once
#include "tools/editor/edited_script.h"

namespace velden {

bool IsForRows(const String& text);  // and not for the field that has the focus

// Turns a scenario into a script's body. Each speaker's name stands above his speech: "【アオイ】".
String ScriptOfScenario(const String& text);

// Adds the text as rows and marks them, but never splits a speech. A script without a title also takes the text's
// settings.
void PasteText(EditedScript& script, const String& text);

}  // namespace velden
