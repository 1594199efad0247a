// Texts character by character.
#pragma once
#include <string>
#include <string_view>

namespace velden {

char32_t TakeCharacter(std::string_view& text);               // takes the first one off; 0xFFFD: it is broken
void AppendCharacter(std::string& text, char32_t character);  // writes 0xFFFD if there is no such character
bool IsUtf8(std::string_view text);
int CountUtf16Units(std::string_view text);                         // of UTF-16, as texts are measured
std::string_view CutToUtf16Units(std::string_view text, int most);  // never inside a character

}  // namespace velden
