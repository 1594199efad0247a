// The buttons that add tags, by category, in their order on the screen.
#pragma once
#include <span>

#include "tools/editor/edited_script.h"

namespace velden {

struct PaletteButton {
  const char* name;                          // of its object, and its caption where there is no other
  const char* keyword;                       // of the tag that it adds
  std::span<const char* const> preset = {};  // or several rows
  const char* caption = nullptr;
};
struct PaletteCategory {
  const char* name;
  std::span<const PaletteButton> buttons;
};
std::span<const PaletteCategory> TagPalette();
// Not in the palette by themselves: a label with its end, and a speech whose speaker is yet to be typed.
const PaletteButton& JumpLabelButton();
const PaletteButton& NextSpeechButton();

bool IsWithinSpeech(std::string_view keyword);   // a tag that ends no speech, such as a color
int PlaceForSpeech(const EditedScript& script);  // the next place; where that is within a speech, the one behind it

// Adds a button's rows at the next place, or at that for a speech. A speech has the name of who stands at its side of
// the stage. Gives whether the writer is to type something now, which is in the selected row. What he adds next goes
// behind all these rows, or into the first of their labels.
bool AddFromPalette(EditedScript& script, const PaletteButton& button);

}  // namespace velden
