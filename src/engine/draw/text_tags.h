#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/shapes.h"

namespace velden {

struct CharStyle {
  float size = 0;  // 0: the size of the whole text
  bool isBold = false;
  bool isItalic = false;
  Rgba color;
  bool operator==(const CharStyle&) const = default;
};

// A text without its tags. Broken UTF-8 becomes U+FFFD.
struct StyledText {
  std::u32string chars;
  std::vector<std::uint16_t> styleOf;  // for each character, its index in `styles`
  std::vector<CharStyle> styles;
};

// Tags are <color=#rrggbb>, <color=#rrggbbaa>, <color=red>, <size=NN>, <b> and <i> with their closing tags, properly
// nested. <color=raised> and <color=stressed> adapt to their text: in a light text, which stands on something dark,
// they are lighter. Anything else between < and >, and a tag without its partner, is shown as text.
StyledText ReadTags(std::string_view text, const CharStyle& base);
StyledText AsPlainText(std::string_view text, const CharStyle& base);
bool IsDropped(char32_t c);  // it is left out of styled texts

// Separates the thousands of whole numbers: 12345/99999 becomes 12,345/99,999. Decimals and 007 stay as they are.
void GroupDigits(StyledText& text);

}  // namespace velden
