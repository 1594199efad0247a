#include "basics/typed_code.h"

#include "engine/ui/player_text.h"
#include "engine/values/utf8.h"

namespace velden {

String CleanTypedCode(const String& typed) {
  constexpr char32_t FirstWide = U'！', LastWide = U'～', First = U'!';
  std::string code;
  for (std::string_view rest = typed.view(); !rest.empty();) {
    std::string_view from = rest;
    char32_t letter = TakeCharacter(rest);
    if (IsBlankText(from.substr(0, from.size() - rest.size()))) continue;
    if (letter >= FirstWide && letter <= LastWide) letter = letter - FirstWide + First;
    AppendCharacter(code, letter);
  }
  return String(code);
}

}  // namespace velden
