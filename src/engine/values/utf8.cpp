#include "engine/values/utf8.h"

#include <cstdint>

namespace velden {

constexpr char32_t BrokenCharacter = 0xFFFD;

static bool IsCharacter(char32_t value) { return value <= 0x10FFFF && (value < 0xD800 || value > 0xDFFF); }

char32_t TakeCharacter(std::string_view& text) {
  auto first = static_cast<std::uint8_t>(text.front());
  text.remove_prefix(1);
  if (first < 0x80) return first;
  int more = first < 0xC2 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : first < 0xF5 ? 3 : 0;
  if (more == 0) return BrokenCharacter;
  char32_t value = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    if (text.empty() || (text.front() & 0xC0) != 0x80) return BrokenCharacter;
    value = value << 6 | (text.front() & 0x3F);
    text.remove_prefix(1);
  }
  bool isOverlong = value < (more == 2 ? 0x800u : more == 3 ? 0x10000u : 0x80u);
  return isOverlong || !IsCharacter(value) ? BrokenCharacter : value;
}

void AppendCharacter(std::string& text, char32_t character) {
  if (!IsCharacter(character)) character = BrokenCharacter;
  if (character < 0x80) {
    text += static_cast<char>(character);
    return;
  }
  int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  text += static_cast<char>((0xFF00 >> (more + 1) & 0xFF) | character >> 6 * more);
  while (more--) text += static_cast<char>(0x80 | (character >> 6 * more & 0x3F));
}

bool IsUtf8(std::string_view text) {
  constexpr std::string_view Written = "\xEF\xBF\xBD";  // a correctly written U+FFFD, which isn't broken
  while (!text.empty()) {
    bool mayBeBroken = !text.starts_with(Written);
    if (TakeCharacter(text) == BrokenCharacter && mayBeBroken) return false;
  }
  return true;
}

int CountUtf16Units(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += TakeCharacter(text) > 0xFFFF ? 2 : 1;
  return units;
}

std::string_view CutToUtf16Units(std::string_view text, int most) {
  std::string_view rest = text;
  while (!rest.empty()) {
    std::size_t before = rest.size();
    most -= TakeCharacter(rest) > 0xFFFF ? 2 : 1;
    if (most < 0) return text.substr(0, text.size() - before);
  }
  return text;
}

}  // namespace velden
