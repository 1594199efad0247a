#include "combat/skills/effect_words.h"

#include "combat/skills/effects/skill_effects.h"
#include "combat/texts/kind_names.h"

namespace velden {

String EffectWords::Fill(MessageSheet sheet, const String& key, std::uint32_t subjectNumber, std::uint32_t value,
                         const String& targetName) const {
  auto subjectText = [&]() -> String {
    switch (subject) {
      case SubjectKind::Anomaly:
        return DisplayText(static_cast<EnumBattleAnomaly>(subjectNumber));
      case SubjectKind::Attribute:
        return GetAttributeName(static_cast<EnumAttribute>(subjectNumber));
      case SubjectKind::Parameter:
        return DisplayText(static_cast<EnumParameterType>(subjectNumber));
      case SubjectKind::Wince:
        return DisplayText(UNIT_STATUS::ST_WINCE);
      case SubjectKind::Charm:
        return DisplayText(UNIT_STATUS::ST_CHARM);
      default:
        return targetName;
    }
  };
  using enum SkillEffects::VALUE_TEXT_TYPE;
  auto form = amount == Amount::Percent ? PERCENT : amount == Amount::Points ? POINTS : NUMBER;
  String valueText = SkillEffects::ValueText(form, value);
  if (subject != SubjectKind::None) return Message::Get(sheet, key, subjectText(), valueText);
  return amount == Amount::None ? Message::Get(sheet, key) : Message::Get(sheet, key, valueText);
}

}  // namespace velden
