#pragma once

namespace velden {

// Chinese characters, kana and their punctuation: a line may break on either side of them.
bool IsEastAsian(char32_t c);

// Whether a line may end with `before` and the next begin with `after`, by the rules of Japanese typesetting: no line
// begins with 。、」ー or a small kana, none ends with an opening bracket, and a Latin word or a number stays whole.
bool CanBreakBetween(char32_t before, char32_t after);

// Whether `after` probably begins a phrase, and so is a good start for a line: after punctuation, and where kanji,
// katakana or digits follow the end of a word.
bool StartsPhrase(char32_t before, char32_t after);

}  // namespace velden
