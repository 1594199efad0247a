#include "roster/views/sorting/roster_keys.h"

#include "engine/values/utf8.h"

namespace velden::roster_keys {
namespace {

char32_t InHiragana(char32_t letter) { return letter >= U'ァ' && letter <= U'ヶ' ? letter - U'ァ' + U'ぁ' : letter; }

char32_t PlainKana(char32_t letter) {
  constexpr std::u32string_view Marked =
      U"ぁぃぅぇぉっゃゅょゎゕゖゔがぎぐげござじずぜぞだぢづでどばびぶべぼぱぴぷぺぽ";
  constexpr std::u32string_view Plain = U"あいうえおつやゆよわかけうかきくけこさしすせそたちつてとはひふへほはひふへほ";
  static_assert(Marked.size() == Plain.size());
  std::size_t at = Marked.find(letter);
  return at == Marked.npos ? letter : Plain[at];
}

// A long vowel reads as the vowel before it: アーロン stands between アアル and アイ.
char32_t LongVowel(std::u32string_view soundsBefore) {
  constexpr std::u32string_view Rows[] = {U"あかさたなはまやらわ", U"いきしちにひみりゐ", U"うくすつぬふむゆる",
                                          U"えけせてねへめれゑ", U"おこそとのほもよろを"};
  for (std::u32string_view row : Rows)
    if (!soundsBefore.empty() && row.find(soundsBefore.back()) != row.npos) return row.front();
  return U'ー';
}

}  // namespace

// The plain sounds decide; if they are equal, the letters as written.
std::u32string ReadingKey(const String& text) {
  String lowered = text.ToLower();
  std::u32string sounds, letters;
  for (std::string_view rest = lowered.view(); !rest.empty();) {
    letters += TakeCharacter(rest);
    sounds += letters.back() == U'ー' ? LongVowel(sounds) : PlainKana(InHiragana(letters.back()));
  }
  return sounds + U'\0' + letters;
}

}  // namespace velden::roster_keys
