// Texts character by character.
#pragma once
#include <string>
#include <string_view>

namespace velden {

char32_t TakeCharacter(std::string_view& text);  // removes the first one from `text`; 0xFFFD if it is broken
void AppendCharacter(std::string& text, char32_t character);  // writes 0xFFFD if there is no such character
bool IsUtf8(std::string_view text);
int CountUtf16Units(std::string_view text);  // the length of the text in UTF-16, in which texts are measured
std::string_view CutToUtf16Units(std::string_view text, int most);  // never inside a character

}  // namespace velden
