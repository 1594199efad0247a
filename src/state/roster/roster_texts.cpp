#include "state/roster/roster_texts.h"

#include <cmath>

#include "basics/define.h"
#include "basics/id.h"
#include "engine/ui/player_text.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

constexpr std::uint32_t NormalDamageRate = 10000;

String WithSign(std::int32_t value) { return Format(value > 0 ? "+{0}" : "{0}", value); }

}  // namespace

String RosterTexts::GetRiderName(const String& displayName, const String& epithet) {
  return IsId(epithet) ? displayName + epithet : displayName;
}

String RosterTexts::GetTavrinName(const String& displayName, const String& epithet, const String& nickName) {
  return GetRiderName(nickName.IsNullOrEmpty() ? displayName : PlainText(nickName), epithet);
}

String RosterTexts::PercentText(std::int32_t percent, bool inBrackets, bool showsZero) {
  if (percent == 0 && !showsZero) return "";
  return Format(inBrackets ? "（{0}%）" : "{0}%", WithSign(percent));
}

String RosterTexts::BonusText(std::uint32_t bonus) {
  return bonus == 0 ? "" : WithSign(static_cast<std::int32_t>(bonus));
}

String RosterTexts::ResistanceText(std::uint32_t damageRate) {
  double percent = std::ceil((static_cast<double>(damageRate) - NormalDamageRate) / -100.0);
  return Format("{0}%", static_cast<std::int32_t>(percent));
}

Color RosterTexts::ResistanceColor(std::uint32_t damageRate) {
  if (damageRate == NormalDamageRate) return Common::Define::UnchangedColor;
  return damageRate < NormalDamageRate ? Common::Define::BetterColor : Common::Define::WorseColor;
}

void RosterTexts::ColorByChange(Ptr<TextElement> text, std::int64_t beforeValue, std::int64_t afterValue,
                                Color unchangedColor) {
  if (afterValue == beforeValue)
    text->color = unchangedColor;
  else
    text->color = afterValue > beforeValue ? Common::Define::BetterColor : Common::Define::WorseColor;
}

}  // namespace velden
