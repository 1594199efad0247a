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

String RosterTexts::GetRiderName(const String& displayName, const String& byName) {
  return IsId(byName) ? displayName + byName : displayName;
}

String RosterTexts::GetTavrinName(const String& displayName, const String& byName, const String& nickName) {
  return GetRiderName(nickName.IsNullOrEmpty() ? displayName : PlainText(nickName), byName);
}

String RosterTexts::PercentText(std::int32_t param, bool bracket, bool showsZero) {
  if (param == 0 && !showsZero) return "";
  return Format(bracket ? "（{0}%）" : "{0}%", WithSign(param));
}

String RosterTexts::BonusText(std::uint32_t param) {
  return param == 0 ? "" : WithSign(static_cast<std::int32_t>(param));
}

String RosterTexts::ResistanceText(std::uint32_t param) {
  double percent = std::ceil((static_cast<double>(param) - NormalDamageRate) / -100.0);
  return Format("{0}%", static_cast<std::int32_t>(percent));
}

Color RosterTexts::ResistanceColor(std::uint32_t param) {
  if (param == NormalDamageRate) return Common::Define::UnchangedColor;
  return param < NormalDamageRate ? Common::Define::BetterColor : Common::Define::WorseColor;
}

void RosterTexts::ColorByChange(Ptr<TextElement> targetTxt, std::int64_t beforeValue, std::int64_t afterValue,
                                Color defColor) {
  if (afterValue == beforeValue)
    targetTxt->color = defColor;
  else
    targetTxt->color = afterValue > beforeValue ? Common::Define::BetterColor : Common::Define::WorseColor;
}

}  // namespace velden
