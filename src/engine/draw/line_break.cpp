#include "engine/draw/line_break.h"

#include <string_view>

namespace velden {
namespace {

constexpr std::u32string_view NeverFirst =
    U"、。，．・：；？！゛゜ヽヾゝゞ々〻ー）］｝〕〉》」』】〙〗〟’”｠»、‐゠–〜～‼⁇⁈⁉…‥％‰℃"
    U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ"
    U"｡｣､･ｧｨｩｪｫｬｭｮｯｰﾞﾟ"
    U"!%),.:;?]}";
constexpr std::u32string_view NeverLast = U"（［｛〔〈《「『【〘〖〝‘“｟«｢＄￥＃([{$¥#";
constexpr std::u32string_view PhraseEnds = U"、。，．・：；？！…!,.:;? \u3000";
// Particles, and the last letters of verbs and adjectives before a noun. Without endings that also occur inside words
// (受け取る).
constexpr std::u32string_view WordEnds =
    U"）］｝〕〉》」』】)]をはがにのでとへもやらかてばたるいなすくうずんよねどつぬむぶぐ";
constexpr std::u32string_view HelpingVerbs = U"いくしおみあ";  // their first letters: 走って|いる, 見て|しまう
constexpr std::u32string_view Honorifics = U"おご";
constexpr std::u32string_view NeverParted = U"…‥―—";
// Pairs of letters inside fixed phrases, which aren't broken: もう一度, 手に入る, 問い合わせ.
constexpr std::u32string_view FixedPhrases[] = {U"う一", U"に入", U"い合"};

bool IsOneOf(std::u32string_view set, char32_t c) { return set.find(c) != set.npos; }

}  // namespace

bool IsEastAsian(char32_t c) {
  return (c >= 0x2E80 && c <= 0x9FFF) || (c >= 0xAC00 && c <= 0xD7AF) || (c >= 0xF900 && c <= 0xFAFF) ||
         (c >= 0xFE30 && c <= 0xFE4F) || (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x20000 && c <= 0x3FFFF);
}

bool CanBreakBetween(char32_t before, char32_t after) {
  if (after == ' ' || after == U'\u3000') return false;  // spaces hang at the end of their line
  if (before == U'\u00A0' || after == U'\u00A0') return false;
  if (IsOneOf(NeverFirst, after) || (after >= 0x31F0 && after <= 0x31FF)) return false;
  if (IsOneOf(NeverLast, before)) return false;
  if (before == after && IsOneOf(NeverParted, before)) return false;
  if (before == ' ') return true;
  // Symbols such as ★ and → are used among kanji, and lines may break around them in the same way.
  auto isWord = [](char32_t c) { return !IsEastAsian(c) && !(c >= 0x2100 && c < 0x2E80); };
  return !isWord(before) || !isWord(after);
}

bool StartsPhrase(char32_t before, char32_t after) {
  if (!CanBreakBetween(before, after)) return false;
  for (std::u32string_view parts : FixedPhrases)
    if (before == parts[0] && after == parts[1]) return false;
  auto isHiragana = [](char32_t c) { return c >= 0x3041 && c <= 0x309F; };
  bool isKatakana = after >= 0x30A1 && after <= 0x30FA;
  return IsOneOf(PhraseEnds, before) || IsOneOf(NeverLast, after) || before == U'を' ||
         (before == U'て' && IsOneOf(HelpingVerbs, after)) ||
         (isKatakana && isHiragana(before) && !IsOneOf(Honorifics, before)) ||
         (!isHiragana(after) && IsOneOf(WordEnds, before));
}

}  // namespace velden
