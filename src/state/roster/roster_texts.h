// The names, signed numbers and colors that the roster's screens share.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

class TextElement;

struct RosterTexts {
  static String GetRiderName(const String& displayName, const String& epithet);
  // For showing: the nickname in it is a PlainText.
  static String GetTavrinName(const String& displayName, const String& epithet, const String& nickName);

  static String PercentText(std::int32_t percent, bool inBrackets, bool showsZero);  // "+5%", "（-5%）"
  static String BonusText(std::uint32_t bonus);                                      // "+120"; empty for 0
  // Of a damage rate per 10,000: 8,000 is a resistance of "20%".
  static String ResistanceText(std::uint32_t damageRate);
  static Color ResistanceColor(std::uint32_t damageRate);

  // Colors the text by whether its value has risen or fallen.
  static void ColorByChange(Ptr<TextElement> text, std::int64_t beforeValue, std::int64_t afterValue,
                            Color unchangedColor);
};

}  // namespace velden
