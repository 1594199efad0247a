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

bool IsBlankText(const String& text) {
  for (std::string_view rest = text.view(); !rest.empty();)
    if (!IsWhiteSpaceCharacter(TakeCharacter(rest))) return false;
  return true;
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
