#include "engine/ui/player_text.h"

#include <hb.h>

#include "engine/values/utf8.h"

namespace velden {
namespace {

hb_unicode_general_category_t CategoryOfCharacter(char32_t character) {
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
}

bool IsWhiteSpaceCharacter(char32_t character) {
  auto category = CategoryOfCharacter(character);
  return (character >= '\t' && character <= '\r') || category == HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR ||
         category == HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR ||
         category == HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR;
}

}  // namespace

// No tag begins with a word joiner, and a word joiner is never drawn.
String PlainText(const String& written) {
  if (written.IsNull()) return "";
  return written.Contains("<") ? written.Replace("<", "<\u2060") : written;
}

String AsWritten(const String& shown) { return shown.IsNull() ? "" : shown.Replace("<\u2060", "<"); }

String WithoutOuterBlanks(const String& text) {
  std::string_view kept;
  for (std::string_view rest = text.view(); !rest.empty();) {
    const char* first = kept.empty() ? rest.data() : kept.data();
    if (!IsWhiteSpaceCharacter(TakeCharacter(rest))) kept = {first, rest.data()};
  }
  return String(kept);
}

bool IsBlankText(const String& text) {
  for (std::string_view rest = text.view(); !rest.empty();)
    if (char32_t character = TakeCharacter(rest); !IsWhiteSpaceCharacter(character) && !IsInvisibleCharacter(character))
      return false;
  return true;
}

// Joiners, marks of direction, selectors of a character's look, the keycap's frame, and fillers.
bool IsInvisibleCharacter(char32_t character) {
  auto category = CategoryOfCharacter(character);
  return category == HB_UNICODE_GENERAL_CATEGORY_FORMAT || category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK ||
         (character >= 0xFE00 && character <= 0xFE0F) || character == 0x034F || character == 0x115F ||
         character == 0x1160 || character == 0x3164 || character == 0xFFA0;
}

bool IsOtherSymbolOrNumber(char32_t character) {
  auto category = CategoryOfCharacter(character);
  return category == HB_UNICODE_GENERAL_CATEGORY_OTHER_SYMBOL || category == HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER;
}

bool IsWordCharacter(char32_t character) {
  auto category = CategoryOfCharacter(character);
  return (category >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
          category <= HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER) ||
         category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER ||
         category == HB_UNICODE_GENERAL_CATEGORY_CONNECT_PUNCTUATION;
}

}  // namespace velden
