// What was copied in another program: a script's text, or a scenario as writers type it.
#pragma once
#include "tools/editor/edited_script.h"

namespace velden {

bool IsForRows(const String& text);  // rather than for the field that has the focus

// As rows, which are marked; but no speech within another. A scenario's speeches come with the light on who speaks. A
// script without a title takes the settings as well.
void PasteText(EditedScript& script, const String& text);

}  // namespace velden
