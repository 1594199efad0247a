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
};
struct PaletteCategory {
  const char* name;
  std::span<const PaletteButton> buttons;
};
std::span<const PaletteCategory> TagPalette();
const PaletteButton& JumpLabelButton();  // a label with its end; not in the palette by itself

bool IsWithinSpeech(std::string_view keyword);   // such as a color: it ends none
int PlaceForSpeech(const EditedScript& script);  // the next one, but not within another speech: behind its touch

const PaletteButton& NextSpeechButton(const EditedScript& script);  // for who is likely to speak next

// At the next place; a speech at its own. Who stands at the speech's place has his name in
// it. Gives whether something is still to be written: then in the selected row, and the next piece goes behind all.
// With labels it goes into the first of them.
bool AddFromPalette(EditedScript& script, const PaletteButton& button);

// From this row to the selected one: before each speech, if another has been in front.
void PutSpeakersInFront(EditedScript& script, int from);

}  // namespace velden
