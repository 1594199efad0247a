// The buttons that add tags, by category, in their order on the screen.
#pragma once
#include <span>

#include "tools/editor/edited_script.h"

namespace velden {

struct PaletteButton {
  const char* name;                          // its object's name, and its caption if it has no other
  const char* keyword;                       // the tag that it adds
  std::span<const char* const> preset = {};  // or the rows that it adds
  const char* caption = nullptr;
};
struct PaletteCategory {
  const char* name;
  std::span<const PaletteButton> buttons;
};
std::span<const PaletteCategory> TagPalette();
// Not in the palette itself: a label with its end, and a speech whose speaker still has to be typed.
const PaletteButton& JumpLabelButton();
const PaletteButton& NextSpeechButton();

bool IsWithinSpeech(std::string_view keyword);   // a tag that doesn't end a speech, such as a color
int PlaceForSpeech(const EditedScript& script);  // the next place, or if that is within a speech, the place after it

// Adds a button's rows at the next place, or at the place for a speech. A speech gets the name of the figure on its
// side of the stage. Returns whether the writer should now type something into the selected row. What he adds next goes
// after all these rows, or into their first label.
bool AddFromPalette(EditedScript& script, const PaletteButton& button);

}  // namespace velden
