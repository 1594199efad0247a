#include "combat/skills/effect_words.h"

#include "combat/skills/effects/skill_effects.h"
#include "combat/texts/kind_names.h"

namespace velden {

String EffectWords::Fill(Message_SHEET sheet, const String& key, std::uint32_t selectType, std::uint32_t value,
                         const String& categoryName) const {
  auto subjectText = [&]() -> String {
    switch (subject) {
      case Subject::Anomaly:
        return DisplayText(static_cast<EnumBattleAnomaly>(selectType));
      case Subject::Attribute:
        return GetAttributeName(static_cast<EnumAttribute>(selectType));
      case Subject::Parameter:
        return DisplayText(static_cast<EnumParameterType>(selectType));
      case Subject::Wince:
        return DisplayText(UNIT_STATUS::ST_WINCE);
      case Subject::Charm:
        return DisplayText(UNIT_STATUS::ST_CHARM);
      default:
        return categoryName;
    }
  };
  using enum SkillEffects::VALUE_TEXT_TYPE;
  auto form = amount == Amount::Percent ? TYPE_PERCENT : amount == Amount::Points ? TYPE_PERCENT_NUMBER : TYPE_NUMBER;
  String valueText = SkillEffects::ValueText(form, value);
  if (subject != Subject::None) return Message::Get(sheet, key, subjectText(), valueText);
  return amount == Amount::None ? Message::Get(sheet, key) : Message::Get(sheet, key, valueText);
}

}  // namespace velden
