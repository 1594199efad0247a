// The buttons that add tags, by category, in their order on the screen.
#pragma once
#include <span>

#include "tools/editor/edited_script.h"

namespace velden {

struct PaletteButton {
  const char* key;                           // what the sound tool calls it by
  const char* keyword;                       // of the tag that it adds
  std::span<const char* const> preset = {};  // or several rows
  const char* caption = nullptr;             // where it isn't the key
  int front = -1;                            // the place of the figure that comes to the front; none
};
struct PaletteCategory {
  const char* name;
  std::span<const PaletteButton> buttons;
};
std::span<const PaletteCategory> TagPalette();
const PaletteButton& JumpLabelButton();  // a label with its end; not in the palette by itself

// Behind the selected row, but no speech within another: behind its touch. Who stands at the speech's place has his
// name in it. Where something is still to be written that row is selected then, and true comes back; else the last, or
// a choice.
bool AddFromPalette(EditedScript& script, const PaletteButton& button);

// From this row to the selected one: before each speech, if another has been in front.
void PutSpeakersInFront(EditedScript& script, int from);

}  // namespace velden
