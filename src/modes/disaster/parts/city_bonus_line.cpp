#include "modes/disaster/parts/city_bonus_line.h"

#include "api/quest/events.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/cities/cities.h"
#include "state/quest/event_effects.h"

namespace velden {

VELDEN_COMPONENT(CityBonusLine)

namespace {
Ref<MasterCityRecord> CityOf(const String& id) { return IsId(id) ? MasterCity::Instance().Get(id) : nullptr; }
}  // namespace

void CityBonusLine::Set(const EventEffect& bonus) {
  const CommonEventEffect& effect = *bonus.EffectContent;
  gameObject().SetActive(true);
  auto city = CityOf(bonus.SelectId);
  _ridersText->text = city ? city->DisplayName + "のライダー" : "";
  _timeText->text = "期間" + EventEffects::PeriodText(effect.StartAt, effect.EndAt);
  _effectText->text =
      FittingText(EventEffects::EffectText(static_cast<EnumEventSpecialEffectCategory>(effect.EffectType), effect.Id,
                                           effect.Value),
                  /*showsWholeText=*/false)
          .text;
  _icon.Load(_atlasCityIcon, "UI/Bless/Atlas/" + GetCityIconName(bonus.SelectId));
}

// A long line takes two. Where the second has no room any more, the line is cut.
CityBonusLine::EffectText CityBonusLine::FittingText(const String& sourceText, bool showsWholeText) {
  auto lines = List<String>(sourceText.Split("\n"));
  lines.RemoveAll([](auto& line) { return line.IsNullOrEmpty(); });
  EffectText shown{.text = ""};
  int count = 0;
  for (int i = 0; i < lines.Count(); ++i) {
    const String& line = lines[i];
    bool isLong = line.Length() > MaxTextLineLength;
    count += isLong ? 2 : 1;
    if (!isLong) {
      shown.text += line;
    } else if (showsWholeText || count <= TextLines) {
      shown.text += line.Substring(0, MaxTextLineLength) + "\n" + line.Substring(MaxTextLineLength);
    } else {
      shown.text += line.Substring(0, MaxTextLineLength - String(AbbreviatedMark).Length()) + AbbreviatedMark;
      shown.isCut = true;
    }
    bool isLast = i == lines.Count() - 1;
    if (count >= TextLines && !showsWholeText) {
      shown.isCut |= !isLast;
      break;
    }
    if (!isLast) shown.text += "\n";
  }
  for (; count < TextLines; ++count) shown.text += "\n";
  return shown;
}

String CityBonusLine::GetCityIconName(const String& cityId) {
  auto city = CityOf(cityId);
  return city ? Format("icon_city_{0:D2}", std::atoi(city->ResourceId.str().c_str())) : "icon_city_00";
}

}  // namespace velden
