#include "basics/typed_code.h"

#include "engine/values/utf8.h"

namespace velden {

String TypedCode(const String& typed) {
  constexpr char32_t WideBlank = U'　', FirstWide = U'！', LastWide = U'～', First = U'!';
  std::string code;
  for (std::string_view rest = typed.view(); !rest.empty();) {
    char32_t letter = TakeCharacter(rest);
    if (letter == WideBlank) letter = U' ';
    if (letter >= FirstWide && letter <= LastWide) letter = letter - FirstWide + First;
    AppendCharacter(code, letter);
  }
  return String(code).Trim();
}

}  // namespace velden
