#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/shapes.h"

namespace velden {

struct CharStyle {
  float size = 0;  // 0: the whole text's
  bool isBold = false;
  bool isItalic = false;
  Rgba color;
  bool operator==(const CharStyle&) const = default;
};

// A text freed of its tags. Broken UTF-8 reads as U+FFFD.
struct StyledText {
  std::u32string chars;
  std::vector<std::uint16_t> styleOf;  // of each character, in `styles`
  std::vector<CharStyle> styles;
};

// Tags are <color=#rrggbb>, <color=#rrggbbaa>, <color=red>, <size=NN>, <b> and <i> with their ends, nested in order.
// <color=raised> and <color=stressed> suit their text: they are lighter in a light one, which stands on something dark.
// Whatever else stands between < and >, and a tag without its partner, is text.
StyledText ReadTags(std::string_view text, const CharStyle& base);
StyledText AsPlainText(std::string_view text, const CharStyle& base);
bool IsDropped(char32_t c);  // it never becomes a character of a styled text

// Parts the thousands of every whole number: 12345/99999 becomes 12,345/99,999. Decimals and 007 stay as they are.
void GroupDigits(StyledText& text);

}  // namespace velden
